#pragma once

namespace engine {
class Node;
}

namespace game {

struct RulebookCategory;

/// Whether the picture of a rule is a map or a part of one.
bool ShowsBoard(const RulebookCategory& category);

/// Adds what a rule shows beside its text: pictures, a map, or buttons that do what the rule describes.
void AddRulebookAsset(engine::Node& parent, const RulebookCategory& category);

}  // namespace game
