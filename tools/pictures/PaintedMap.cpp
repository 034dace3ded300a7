#include "tools/pictures/PaintedMap.h"

#include "tools/pictures/Drawing.h"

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
  PutImage(pen, image);
  cairo_translate(pen, size.x / 2.0, size.y / 2.0);
  cairo_scale(pen, pixelsPerUnit, pixelsPerUnit);
  cairo_translate(pen, -middle.x, middle.y);
}
