/*
 * Rivers are painted in two passes. First the reaches of each river are entered into a buffer that
 * keeps, per pixel, the greatest depth inside a bed; then the canvas is walked once and bank and
 * water are blended in from that depth. Reaches that join and rivers that meet thus merge into one
 * bed, where painting them one by one would lay banks across water.
 */
#include "game/cartography/Rivers.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "game/cartography/Noise.h"

namespace game {
namespace {

// Widths in board units.
constexpr float LargeRiverWidth = 0.13f;
constexpr float BankWidth = 0.025f;

const glm::vec3 WaterColor = ColorOf(0x86b0ae);
const glm::vec3 BankColor = ColorOf(0x4b6f72);

/// For each pixel, how far it lies inside the nearest river bed, in board units; negative outside.
class Beds {
public:
  // Pixels that no reach touches stay at -1, far enough outside for PaintRivers to skip them while
  // a pixel is smaller than about 0.97 units.
  explicit Beds(const Canvas& canvas) : depths(static_cast<size_t>(canvas.Size.x) * canvas.Size.y, -1.0f) {}

  void Add(const Canvas& canvas, const Water& river) {
    // A course needs at least one point, as the subtraction is unsigned. A single point has no
    // reaches and draws nothing.
    const size_t last = river.Points.size() - 1;
    for (size_t i = 0; i < last; ++i) {
      // Small rivers get wider from the spring to the mouth.
      const auto widthAt = [&](size_t point) {
        const float part = static_cast<float>(point) / static_cast<float>(last);
        // With a Width of 0.5, the bed grows from about 0.023 at the first point to 0.065 at the
        // last. Progress is counted in points, not in length.
        return LargeRiverWidth * river.Width * (river.Width < 1 ? 0.35f + 0.65f * part : 1);
      };
      addReach(canvas, river.Points[i], river.Points[i + 1], widthAt(i), widthAt(i + 1));
    }
  }

  float At(size_t pixel) const { return depths[pixel]; }

private:
  void addReach(const Canvas& canvas, const glm::vec2& from, const glm::vec2& to, float first, float second) {
    const float reach = first + 0.1f;
    const glm::vec2 along = to - from;
    // The lower limit avoids a division by zero when both points coincide; the reach is then a
    // disc around them.
    const float square = std::max(1e-6f, glm::dot(along, along));
    canvas.VisitWithin(
        glm::min(from, to) - reach, glm::max(from, to) + reach, [&](int x, int y, const glm::vec2& point) {
          // The pixel's point is bent, not the course. The shift comes from the position alone, so
          // reaches stay joined.
          const glm::vec2 bent = point + SoftNoises(point * 3.0f, 60) * 0.04f;
          const float part = glm::clamp(glm::dot(bent - from, along) / square, 0.0f, 1.0f);
          // Half the width at the nearest point of the axis, less the distance from it: a width of
          // 0.13 gives 0.065 on the axis and -0.035 at 0.1 beside it.
          const float depth = (first + (second - first) * part) / 2 - glm::distance(bent, from + along * part);
          float& deepest = depths[canvas.Index(x, y)];
          deepest = std::max(deepest, depth);
        });
  }

  std::vector<float> depths;
};

}  // namespace

void PaintRivers(Canvas& canvas, const Survey& survey) {
  Beds beds(canvas);
  for (const Water& river : survey.Nature.Rivers) beds.Add(canvas, river);
  for (int y = 0; y < canvas.Size.y; ++y) {
    for (int x = 0; x < canvas.Size.x; ++x) {
      const float depth = beds.At(canvas.Index(x, y));
      if (depth < -canvas.Pixel - BankWidth) continue;
      // Fades the river out at the coast, so that its bed doesn't go on into the sea.
      const float land = Coverage(survey.Coast.At(canvas.PointAt(x, y)), canvas.Pixel);
      glm::vec3& color = canvas(x, y);
      // The bank goes first and wider; the water then covers all but its rim.
      color = glm::mix(color, BankColor, Coverage(depth + BankWidth, canvas.Pixel) * 0.55f * land);
      color = glm::mix(color, WaterColor, Coverage(depth, canvas.Pixel) * land);
    }
  }
}

}  // namespace game
