#pragma once

#include <string_view>

namespace engine {
class Node;
}

namespace game {

/// Puts what a rule shows into its place: pictures, a map, buttons that do what the rule says. Without a width it takes
/// what it needs.
void AddRulebookAsset(engine::Node& parent, std::string_view name, int width);

}  // namespace game
