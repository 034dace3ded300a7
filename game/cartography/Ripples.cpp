/*
 * Draws waves on open sea and dunes on sand as short pen strokes. For each kind, `paint` walks
 * over a grid of cells, moves each stroke by random amounts that depend on its cell, and asks a
 * condition whether the place suits it; paintStroke then blends the stroke into the canvas. Both
 * conditions look only at the middle of a stroke, so their distances from coasts must leave room
 * for its length.
 */
#include "game/cartography/Ripples.h"

#include <cmath>

#include "game/cartography/Noise.h"

namespace game {
namespace {

/// A kind of pen stroke, which is drawn in loose rows: waves or dunes.
struct Kind {
  glm::vec2 Spacing;
  float Length;
  float Height;
  int Humps;
  float Width;
  glm::vec3 Color;
  float Strength;
  /// The strength of the shadow to the lower right of a stroke.
  float Shadow;
  uint32_t Seed;
};
const Kind Wave{{2.3f, 1.7f}, 0.9f, 0.075f, 3, 0.024f, ColorOf(0x3f6c74), 0.42f, 0, 50};
const Kind Dune{{1.9f, 1.05f}, 1.3f, 0.24f, 1, 0.035f, ColorOf(0x9a7444), 0.5f, 0.3f, 55};

void paintStroke(Canvas& canvas, const Kind& kind, const glm::vec2& middle, float length) {
  canvas.VisitWithin(middle - length * 0.6f, middle + length * 0.6f, [&](int x, int y, const glm::vec2& point) {
    const float along = (point.x - middle.x) / length;
    if (std::abs(along) > 0.5f) return;
    // The absolute value folds the sine into equal arches, one for each of Humps.
    const float height = std::abs(std::sin((along + 0.5f) * 3.1416f * static_cast<float>(kind.Humps))) * kind.Height;
    // The stroke tapers to 0.15 of its width at both ends, as 3.4 * 0.25 is 0.85.
    const float width = kind.Width * (1 - 3.4f * along * along);
    const float cover = Coverage(width / 2 - std::abs(point.y - middle.y - height) * 0.85f, canvas.Pixel);
    glm::vec3& color = canvas(x, y);
    // 0 on the stroke and 1 at one Height below it, where the shadow ends. The shadow is blended
    // first so that the stroke stays on top.
    const float below = (height - (point.y - middle.y)) / kind.Height;
    if (below > 0)
      color = glm::mix(color, kind.Color,
                       kind.Shadow * std::max(0.0f, 1 - below) * (0.5f + along) * (1 - 4 * along * along));
    color = glm::mix(color, kind.Color, cover * kind.Strength * std::min(1.0f, 1.3f * width / canvas.Pixel));
  });
}

template <typename IsPlace>
void paint(Canvas& canvas, const Kind& kind, IsPlace isPlace) {
  const glm::ivec2 from(glm::floor((canvas.Low() - 1.0f) / kind.Spacing));
  const glm::ivec2 to(glm::ceil((canvas.High() + 1.0f) / kind.Spacing));
  for (int row = from.y; row <= to.y; ++row) {
    for (int column = from.x; column <= to.x; ++column) {
      const glm::ivec2 cell(column, row);
      // Each kind uses four seeds from its Seed on, so the ranges of two kinds must not overlap:
      // waves take 50 to 53, dunes 55 to 58.
      const auto chance = [&](uint32_t which) { return RandomAt(cell, kind.Seed + which); };
      // Every other row is moved by half a cell, so that the strokes do not line up in columns.
      const glm::vec2 jitter(0.8f * chance(0) + (row % 2 == 0 ? 0.5f : 0.0f), 0.7f * chance(1));
      const glm::vec2 middle = (glm::vec2(cell) + jitter) * kind.Spacing;
      if (isPlace(middle, chance(2))) paintStroke(canvas, kind, middle, kind.Length * (0.7f + 0.5f * chance(3)));
    }
  }
}

}  // namespace

void PaintRipples(Canvas& canvas, const Survey& survey) {
  paint(canvas, Wave, [&](const glm::vec2& point, float chance) {
    // Leaves out about a quarter of the cells at random.
    return chance > 0.25f && survey.Coast.At(point) < -1.3f && survey.Calm.At(point) < 0.05f;
  });
  paint(canvas, Dune, [&](const glm::vec2& point, float chance) {
    // Dunes grow denser with the sand: none below about 0.46, 44% of the cells at 0.8 and 70% at
    // 1.
    return chance < 1.3f * survey.Nature.Sand.At(point) - 0.6f && survey.Coast.At(point) > 0.8f &&
           survey.Calm.At(point) < 0.05f && survey.Banks.At(point) > 0.6f && survey.Nature.Mountains.At(point) < 0.35f;
  });
}

}  // namespace game
