/*
 * Colours one point of a printed sheet, mostly from how far it lies beyond the map's edge. Print
 * has the frame laid over the map's colour, ages the result with grain, stains and darker corners,
 * and is done there if the point is within the frame. Farther out it also cuts the paper along a
 * torn outline and puts a shadow under it. Nothing is kept between calls, so points can be printed
 * in any order.
 */
#include "game/cartography/Sheet.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "game/cartography/Noise.h"

namespace game {
namespace {

const glm::vec3 Paper = ColorOf(0xead9b4);
const glm::vec3 Worn = ColorOf(0xb08a58);
const glm::vec3 Stain = ColorOf(0xd9c9b4);

// The parts of the frame, by their distance from the map's edge in board units: a line, the scale of degrees between
// two lines, a thick line, and paper up to its worn edge.
constexpr float MapEnd = 0.3f;
constexpr float ScaleBegin = 0.42f;
constexpr float ScaleEnd = 0.68f;
constexpr float FrameEnd = 0.8f;
constexpr float PaperEnd = 1.75f;
constexpr float LineWidth = 0.05f;
constexpr float Degree = 2;

}  // namespace

glm::vec3 Sheet::frameAt(const glm::vec3& color, const glm::vec2& point, float outside, float pixel) const {
  const float inner = Coverage(outside - MapEnd, pixel);
  glm::vec3 result = glm::mix(color, Paper, inner);
  const glm::vec2 beyond = glm::abs(point) - half;
  // Degrees are counted from the middle; the corners stay free.
  const float along = beyond.x > beyond.y ? point.y : point.x;
  const float end = beyond.x > beyond.y ? half.y : half.x;
  const float step = std::abs(along) / Degree - std::floor(std::abs(along) / Degree);
  // The middle half of each degree is filled: at 1 unit from the middle `step` is 0.5 and the
  // scale is dark, at 2 units it is 0 and the scale is blank. The factor Degree turns shares back
  // into board units, which `pixel` is measured in.
  const float filled = std::abs(along) > end ? 0 : Coverage((0.25f - std::abs(step - 0.5f)) * Degree, pixel);
  const float scale = Coverage(std::min(outside - ScaleBegin, ScaleEnd - outside), pixel);
  result = glm::mix(result, Ink, scale * filled * 0.8f);
  for (const float line : {MapEnd, ScaleBegin, ScaleEnd, FrameEnd}) {
    const float width = line == FrameEnd ? LineWidth * 1.6f : LineWidth * 0.7f;
    result = glm::mix(result, Ink, Coverage(width / 2 - std::abs(outside - line), pixel) * 0.85f);
  }
  return result;
}

glm::vec4 Sheet::Print(const glm::vec3& color, const glm::vec2& point, float pixel) const {
  const glm::vec2 beyond = glm::abs(point) - half;
  const float outside = std::max(beyond.x, beyond.y);
  glm::vec3 printed = outside > MapEnd - pixel ? frameAt(color, point, outside, pixel) : color;

  const float grain = SoftNoise(point * glm::vec2(11, 17), 31);
  const float stains = SoftNoise(point * 0.17f, 32);
  printed *= 1 + 0.016f * grain + 0.035f * stains;
  // the corners are darker, as if from use
  const glm::vec2 part = point / (half + PaperEnd);
  // The squared length is 1 at the middle of a paper edge and 2 at a corner, so edges darken
  // slightly and corners fully.
  printed = glm::mix(printed, printed * Stain, 0.5f * Smooth(0.75f, 1.55f, glm::dot(part, part) + 0.1f * stains));
  if (outside < FrameEnd) return {printed, 1};

  const float tear =
      SoftNoise(point * 0.8f, 34) * 0.07f + SoftNoise(point * 3.1f, 35) * 0.04f + SoftNoise(point * 9.0f, 36) * 0.015f;
  // Distance from a rectangle whose corners are rounded with a radius of 0.4, measured from a core
  // that is 0.4 smaller on each side. Inside the core it stays at -0.4.
  const float corner = glm::length(glm::max(beyond - (PaperEnd - 0.4f), glm::vec2(0))) - 0.4f;
  const float within = -std::max(corner, outside - PaperEnd) + tear;
  // The brown is strongest at the tear and halves about every 0.1 units inwards.
  printed = glm::mix(printed, Worn, 0.55f * std::exp(-std::max(0.0f, within) * 7));
  const float paper = Coverage(within, pixel);
  // The shadow has the same rounded core, moved right and down.
  const glm::vec2 thrown =
      glm::max(glm::abs(point - glm::vec2(0.12f, -0.16f)) - half - (PaperEnd - 0.4f), glm::vec2(0));
  const float shadow = 0.5f * (1 - Smooth(0.3f, 0.95f, glm::length(thrown)));
  // The shadow is black, so it adds only alpha: where there is no paper, a shadow of 0.5 gives (0,
  // 0, 0, 0.5).
  return {printed * paper, paper + (1 - paper) * shadow};
}

}  // namespace game
