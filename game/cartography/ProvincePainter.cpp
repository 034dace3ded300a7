/*
 * Paints a mask of one province, in which a pixel's strength comes from its distance to the
 * nearest border or coast. It uses the same shifted lookup as the map, so that the mask fits the
 * painted outlines.
 */
#include "game/cartography/ProvincePainter.h"

#include <cmath>
#include <glm/vector_relational.hpp>

#include "game/cartography/Canvas.h"

namespace game {

ProvincePainter::ProvincePainter(const Survey& survey, size_t province, Part part)
    : BoardPainter({survey.Lands.LowOf(province).x, survey.Lands.HighOf(province).y},
                   survey.Lands.HighOf(province) - survey.Lands.LowOf(province)),
      survey(survey),
      province(province),
      part(part) {}

engine::Image ProvincePainter::PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const {
  const Canvas canvas(from, 1 / pixelsPerUnit, size);
  const Territories::Part lands = survey.Lands.Within(canvas.Low(), canvas.High());
  engine::Image image(size);
  canvas.VisitWithin(canvas.Low(), canvas.High(), [&](int x, int y, const glm::vec2& point) {
    const glm::vec2 drawn = DrawnAt(point, canvas.Pixel);
    const Territories::Place place = lands.At(drawn);
    // Foreign land has no province and differs from every index. The land is also cut off at the
    // map's edge, measured at the unshifted point.
    if (place.Province != province || glm::any(glm::greaterThan(glm::abs(point), survey.MapSize * 0.5f))) return;
    const float depth = std::min(place.Inside, survey.Coast.At(drawn));
    // The glow is 1 at the edge and fades towards 0.12; a depth of 0.5 gives 0.12 + 0.88 *
    // exp(-1.3), about 0.36. Pixels just outside have a negative depth, which must not push it
    // above 1.
    const float light = part == Part::Area ? 1 : 0.12f + 0.88f * std::exp(-2.6f * std::max(0.0f, depth));
    const auto value = static_cast<uint8_t>(255 * light * Coverage(depth, canvas.Pixel) + 0.5f);
    // Equal values in all four channels are white premultiplied by its alpha.
    std::fill_n(&image.Pixels[canvas.Index(x, y) * 4], 4, value);
  });
  return image;
}

}  // namespace game
