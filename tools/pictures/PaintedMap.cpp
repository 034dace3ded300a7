#include "tools/pictures/PaintedMap.h"

#include <cstring>
#include <memory>

namespace {

/// Both hold colours that are multiplied by their alpha, in another order.
uint32_t cairoPixel(const uint8_t* pixel) {
  return uint32_t{pixel[3]} << 24 | uint32_t{pixel[0]} << 16 | uint32_t{pixel[1]} << 8 | uint32_t{pixel[2]};
}

}  // namespace

PaintedMap::PaintedMap(const game::BoardFile& board, game::Survey survey)
    : board(board),
      survey(std::move(survey)),
      antique(this->survey, game::MapPainter::Look::Antique),
      strategic(this->survey, game::MapPainter::Look::Strategic) {}

void PaintedMap::Paint(cairo_t* pen, const glm::ivec2& size, const glm::dvec2& extent, game::MapPainter::Look look,
                       const glm::vec2& middle) const {
  const game::MapPainter& painter = look == game::MapPainter::Look::Antique ? antique : strategic;
  const double pixelsPerUnit = std::max(size.x / extent.x, size.y / extent.y);
  const glm::vec2 half = glm::vec2(size) / static_cast<float>(2 * pixelsPerUnit);
  const engine::Image image =
      painter.PaintPart(middle + half * glm::vec2(-1, 1), static_cast<float>(pixelsPerUnit), size);
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.x, size.y), cairo_surface_destroy);
  const int stride = cairo_image_surface_get_stride(surface.get());
  for (int y = 0; y < size.y; ++y) {
    uint8_t* row = cairo_image_surface_get_data(surface.get()) + static_cast<ptrdiff_t>(y) * stride;
    for (int x = 0; x < size.x; ++x) {
      const uint32_t pixel = cairoPixel(&image.Pixels[(static_cast<size_t>(y) * size.x + x) * 4]);
      std::memcpy(row + 4 * x, &pixel, sizeof(pixel));
    }
  }
  cairo_surface_mark_dirty(surface.get());
  cairo_set_source_surface(pen, surface.get(), 0, 0);
  cairo_paint(pen);
  cairo_translate(pen, size.x / 2.0, size.y / 2.0);
  cairo_scale(pen, pixelsPerUnit, pixelsPerUnit);
  cairo_translate(pen, -middle.x, middle.y);
}
