#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>

namespace engine {
class Node;
class WorldShape;
}  // namespace engine

namespace game {

/// Conversion between colours and texts, and the alpha of shapes in the world. For elements of the interface use
/// Graphic::SetAlpha.
namespace ImageProcessing {

/// The colour of a text like "RRGGBB" or "RRGGBBAA"; opaque white for any other text.
glm::vec4 Hex2RGB(std::string_view hexColor);
/// The colour as "RRGGBBAA".
std::string RGB2Hex(const glm::vec4& color);
/// Two hexadecimal digits for a value from 0 to 1: "00" to "FF".
std::string FloatPercentageToHexString(float value01);

void ChangeAlpha(engine::WorldShape& shape, float alpha);
/// Sets the alpha of all active shapes on the node and below it.
void ChangeSpriteGroupAlpha(const engine::Node& parent, float alpha);

}  // namespace ImageProcessing
}  // namespace game
