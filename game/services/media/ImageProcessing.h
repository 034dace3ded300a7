#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>

namespace engine {
class Node;
class WorldShape;
}  // namespace engine

namespace game {

/// Colours as texts, and the alpha of things in the world. Elements of the interface have theirs: Graphic::SetAlpha.
namespace ImageProcessing {

/// From "RRGGBB" or "RRGGBBAA"; opaque white from anything else.
glm::vec4 Hex2RGB(std::string_view hexColor);
/// "RRGGBBAA".
std::string RGB2Hex(const glm::vec4& color);
/// Two digits for a value from 0 to 1.
std::string FloatPercentageToHexString(float value01);

void ChangeAlpha(engine::WorldShape& shape, float alpha);
/// Of every active shape from there downwards.
void ChangeSpriteGroupAlpha(const engine::Node& parent, float alpha);

}  // namespace ImageProcessing
}  // namespace game
