/*
 * Plants the trees of a whole board once, then draws those near a canvas. The constructor walks a
 * grid with one candidate per cell, drops those that fail a random test of density or stand at a
 * river or behind a mountain, and sorts the rest from north to south. Paint needs that order
 * twice: to find the canvas's trees by binary search, and to let southern trees cover those behind
 * them. The random choices depend on the cell, not on the canvas, so neighbouring canvases agree
 * on a tree at their common edge.
 */
#include "game/cartography/Woods.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <glm/geometric.hpp>

#include "game/cartography/Noise.h"

namespace game {
namespace {

constexpr float TreeSpacing = 0.23f;
// Must not be less than any tree's height, or trees would be cut off at canvas edges. Firs reach
// 0.34 * 1.2 = 0.408 when the random value is 1.
constexpr float Tallest = 0.42f;

const glm::vec3 Leaves = ColorOf(0x71834f);
const glm::vec3 Needles = ColorOf(0x55704f);
const glm::vec3 SunlitLeaves = ColorOf(0xb4b878);
const glm::vec3 TreeOutline = ColorOf(0x3b3f26);

/// The density of trees at a point, from 0 to 1. It is 0 in clearings.
float woodsAt(const Survey& survey, const glm::vec2& point) {
  const float woods = survey.Nature.Woods.At(point);
  if (woods < 0.1f) return 0;
  const float patches = SoftNoise(point * 0.55f, 40) * 0.7f + SoftNoise(point * 1.5f, 41) * 0.4f;
  // The factors multiply, so a calm place or a shore nearer than 0.2 rules out trees entirely,
  // while high mountains still keep 40 percent of the density.
  return Smooth(0.35f, 0.75f, woods + patches * 0.75f) * (1 - Smooth(0.1f, 0.45f, survey.Calm.At(point))) *
         Smooth(0.2f, 0.35f, survey.Coast.At(point)) *
         (1 - 0.6f * Smooth(0.5f, 0.8f, survey.Nature.Mountains.At(point)));
}

/// How far a point lies inside a tree's outline, and how bright it is there. All lengths are shares of the tree's
/// height; the functions below get `x` and `y` from the tree's foot.
struct Shape {
  float Within;
  float Light;
};

// The crown is three overlapping discs, given as centre and radius. The disc in which the point
// lies deepest also sets the light, so each looks like a ball lit from the upper left.
Shape broadleafAt(float x, float y) {
  constexpr glm::vec3 parts[] = {{-0.2f, 0.48f, 0.27f}, {0.2f, 0.5f, 0.26f}, {0.0f, 0.7f, 0.29f}};
  Shape shape{-1, 0};
  for (const glm::vec3& part : parts) {
    const glm::vec2 off = glm::vec2(x, y) - glm::vec2(part);
    const float within = part.z - glm::length(off);
    if (within > shape.Within) shape = {within, glm::dot(off / part.z, glm::vec2(-0.6f, 0.7f))};
  }
  return shape;
}

// A cone cut into tiers: within each, the width shrinks from 1.25 to 0.75 of the cone's, then
// jumps out again. At y = 0.5 `tier` is 0.6 and the half width 0.1425.
Shape firAt(float x, float y) {
  const float tier = y * 3.2f - std::floor(y * 3.2f);
  const float halfWidth = (1 - y) * 0.3f * (1.25f - 0.5f * tier);
  const float within = std::min({halfWidth - std::abs(x), y - 0.1f, 1 - y});
  return {within, -x / 0.2f + 0.3f - 0.5f * tier};
}

}  // namespace

void Woods::paint(Canvas& canvas, const Tree& tree) {
  const float height = tree.Height;
  const glm::vec2 reach(height * 0.6f, height);
  // trees are paler on a small scale, where a forest is only a tint
  const float strength = 0.66f - 0.2f * Smooth(0.02f, 0.05f, canvas.Pixel);
  const glm::vec3 leaves = tree.IsFir ? Needles : Leaves;
  // The box starts below the foot because the shadow reaches about 0.11 heights down.
  canvas.VisitWithin(
      tree.Foot - glm::vec2(reach.x, height * 0.15f), tree.Foot + reach, [&](int x, int y, const glm::vec2& point) {
        const glm::vec2 at = (point - tree.Foot) / height;
        // Shapes are measured in tree heights, so the pixel must be too.
        const float pixel = canvas.Pixel / height;
        glm::vec3& color = canvas(x, y);
        const glm::vec2 shade = (at - glm::vec2(0.14f, 0.04f)) / glm::vec2(0.42f, 0.14f);
        // The shadow on the ground comes first, so that trunk and crown cover it.
        color *= 1 - 0.28f * strength * (1 - Smooth(0.5f, 1.1f, glm::length(shade)));
        const Shape shape = tree.IsFir ? firAt(at.x, at.y) : broadleafAt(at.x, at.y);
        const float trunk = std::min(0.035f - std::abs(at.x), std::min(at.y, 0.5f - at.y));
        const float cover = Coverage(shape.Within, pixel);
        // The trunk only gets what the crown leaves free.
        color = glm::mix(color, TreeOutline, std::min(1 - cover, Coverage(trunk, pixel)) * 0.8f * strength);
        if (cover <= 0) return;
        const glm::vec3 lit = glm::mix(leaves * 0.82f, SunlitLeaves, Smooth(-0.5f, 0.95f, shape.Light) * 0.75f);
        const float edge = 1 - Coverage(shape.Within - 0.045f, std::max(pixel, 0.03f));
        color = glm::mix(color, glm::mix(lit, TreeOutline, edge * 0.55f), cover * strength);
      });
}

Woods::Woods(const Survey& survey, const Mountains& mountains) {
  const Field& ground = survey.Nature.Woods;
  // Cells are counted from the board's origin, and rounding outwards covers the whole field.
  const glm::ivec2 from(glm::floor(ground.PointAt(0, 0) / TreeSpacing));
  const glm::ivec2 to(glm::ceil(ground.PointAt(ground.Columns() - 1, ground.Rows() - 1) / TreeSpacing));
  for (int row = from.y; row <= to.y; ++row) {
    for (int column = from.x; column <= to.x; ++column) {
      const glm::ivec2 cell(column, row);
      const glm::vec2 foot = (glm::vec2(cell) + glm::vec2(RandomAt(cell, 1), RandomAt(cell, 2) * 0.6f)) * TreeSpacing;
      // The threshold runs from 0.2 to 1: a density of 0.6 keeps about half of the candidates, and
      // 0.2 or less keeps none.
      if (woodsAt(survey, foot) <= RandomAt(cell, 3) * 0.8f + 0.2f) continue;
      if (survey.Banks.At(foot) < 0.12f || mountains.Hide(foot)) continue;
      // Firs prefer dense woods in the mountains: with woods at 0.75, mountains at 0 give no firs
      // and at 0.6 a chance of 1.
      const float cold = survey.Nature.Mountains.At(foot) + survey.Nature.Woods.At(foot) - 0.75f;
      const bool isFir = RandomAt(cell, 4) < Smooth(0.1f, 0.6f, cold);
      trees.push_back({foot, (isFir ? 0.34f : 0.28f) * (0.8f + 0.4f * RandomAt(cell, 5)), isFir});
    }
  }
  std::ranges::sort(trees, std::greater(), [](const Tree& tree) { return tree.Foot.y; });
}

void Woods::Paint(Canvas& canvas) const {
  const auto height = [](const Tree& tree) { return tree.Foot.y; };
  // Search and sort must use the same descending order. The margin of Tallest takes in trees that
  // stand outside the canvas but reach into it.
  const auto first = std::ranges::lower_bound(trees, canvas.High().y + Tallest, std::greater(), height);
  for (auto tree = first; tree != trees.end() && tree->Foot.y > canvas.Low().y - Tallest; ++tree) {
    if (tree->Foot.x > canvas.Low().x - Tallest && tree->Foot.x < canvas.High().x + Tallest) paint(canvas, *tree);
  }
}

}  // namespace game
