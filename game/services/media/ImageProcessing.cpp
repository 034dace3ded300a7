/*
 * Converts colours to and from hexadecimal text and changes the alpha of world shapes without
 * touching their other channels.
 */
#include "game/services/media/ImageProcessing.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <glm/common.hpp>
#include <glm/vec3.hpp>

#include "engine/graphics/WorldShape.h"
#include "engine/scene/Node.h"

namespace game::ImageProcessing {

glm::vec4 Hex2RGB(std::string_view hexColor) {
  constexpr glm::vec4 white(1);
  if (hexColor.size() != 6 && hexColor.size() != 8) return white;
  glm::vec4 color = white;
  // Six digits fill only three channels, so alpha keeps the 1 of white: "FF8000" gives about (1,
  // 0.5, 0, 1).
  for (size_t i = 0; i < hexColor.size() / 2; ++i) {
    const char* digits = hexColor.data() + 2 * i;
    uint8_t channel = 0;
    // Both characters must be digits: for "0x" the parser stops after the 0, and the whole text
    // counts as invalid.
    if (std::from_chars(digits, digits + 2, channel, 16).ptr != digits + 2) return white;
    color[static_cast<int>(i)] = channel / 255.F;
  }
  return color;
}

std::string RGB2Hex(const glm::vec4& color) {
  // The conversion to integers cuts the fraction: 0.5 becomes 127, thus "7F".
  const glm::ivec4 channels(glm::clamp(color, 0.F, 1.F) * 255.F);
  return fmt::format("{:02X}{:02X}{:02X}{:02X}", channels.r, channels.g, channels.b, channels.a);
}

std::string FloatPercentageToHexString(float value01) {
  // Rounds, unlike RGB2Hex: 0.5 becomes 127.5, then 128, thus "80".
  return fmt::format("{:02X}", std::lrint(std::clamp(value01, 0.F, 1.F) * 255));
}

void ChangeAlpha(engine::WorldShape& shape, float alpha) {
  shape.SetColor(engine::Material::Color, {glm::vec3(shape.Color(engine::Material::Color)), alpha});
}

void ChangeSpriteGroupAlpha(const engine::Node& parent, float alpha) {
  for (auto* shape : parent.FindAllBelow<engine::WorldShape>()) ChangeAlpha(*shape, alpha);
}

}  // namespace game::ImageProcessing
