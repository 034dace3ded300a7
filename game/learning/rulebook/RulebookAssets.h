#pragma once

namespace engine {
class Node;
}

namespace game {

struct RulebookCategory;

/// Whether its picture is a map or a part of one.
bool ShowsBoard(const RulebookCategory& category);

/// Puts what a rule shows into its place: pictures, a map, buttons that do what the rule says.
void AddRulebookAsset(engine::Node& parent, const RulebookCategory& category);

}  // namespace game
