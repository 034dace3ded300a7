#pragma once

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace game {

struct ColorExtender {
  static constexpr glm::vec4 ModifyAlpha(const glm::vec4& color, float alpha) {
    return {color.r, color.g, color.b, alpha};
  }
  /// A colour from components between 0 and 255.
  static constexpr glm::vec4 FromBytes(float red, float green, float blue, float alpha = 255) {
    return {red / 255, green / 255, blue / 255, alpha / 255};
  }
};

}  // namespace game
