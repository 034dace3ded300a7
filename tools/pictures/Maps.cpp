#include "tools/pictures/Maps.h"

#include <fmt/format.h>

#include <glm/gtc/constants.hpp>
#include <memory>
#include <set>

#include "game/catalogue/boards/BoardCurve.h"
#include "game/foundation/EnumNames.h"
#include "tools/pictures/PaintedMap.h"
#include "tools/pictures/World.h"

namespace {

constexpr int PreviewWidth = 960;
constexpr int MiniatureSize = 160;

/// How a board is shown. Lengths are board units.
struct Marks {
  game::MapPainter::Look Look;
  double LineWidth;
  double CityRadius;
};
constexpr Marks Large{game::MapPainter::Look::Antique, 0.2, 0.62};
constexpr Marks Small{game::MapPainter::Look::Strategic, 0.38, 1.1};

struct Color {
  double Red, Green, Blue;
};
constexpr Color Ink{0.23, 0.14, 0.09};
constexpr Color Paper{1, 0.96, 0.86};
constexpr Color Gold{0.91, 0.74, 0.29};
constexpr Color LandLine{0.48, 0.23, 0.1};
constexpr Color SeaLine{0.13, 0.32, 0.42};

void use(cairo_t* pen, const Color& color, double alpha = 1) {
  cairo_set_source_rgba(pen, color.Red, color.Green, color.Blue, alpha);
}

void markLine(cairo_t* pen, const game::BoardLine& line, double width) {
  for (const glm::vec2& point : game::EvenlySpacedPoints(line.Points, 0.3f)) cairo_line_to(pen, point.x, -point.y);
  use(pen, Paper, 0.6);
  cairo_set_line_width(pen, width * 1.9);
  cairo_stroke_preserve(pen);
  const double dashes[] = {width * 2, width * 1.7};
  cairo_set_dash(pen, dashes, 2, 0);
  use(pen, line.Kind == game::ColonistType::SeaColonist ? SeaLine : LandLine);
  cairo_set_line_width(pen, width);
  cairo_stroke(pen);
  cairo_set_dash(pen, nullptr, 0, 0);
}

void markCity(cairo_t* pen, const glm::vec2& at, double radius, bool isStart) {
  cairo_arc(pen, at.x, -at.y, isStart ? radius * 1.3 : radius, 0, glm::two_pi<double>());
  use(pen, isStart ? Gold : Paper);
  cairo_fill_preserve(pen);
  use(pen, Ink);
  cairo_set_line_width(pen, radius * 0.3);
  cairo_stroke(pen);
}

void mark(cairo_t* pen, const game::BoardFile& board, const Marks& marks) {
  cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
  for (const game::BoardLine* line : board.Lines()) markLine(pen, *line, marks.LineWidth);
  std::set<std::string> starts;
  for (const game::BoardStart& start : board.Starts) starts.insert(start.At);
  for (const game::BoardCity* city : board.Cities()) {
    markCity(pen, city->At, marks.CityRadius, starts.contains(city->Name));
  }
}

Drawing paintedAs(const std::string& name, const std::shared_ptr<const PaintedMap>& map, const glm::ivec2& size,
                  const Marks& marks) {
  Drawing drawing{name, {}, {}, {}, size, {0, 0, 0, 0}};
  drawing.Painted = [map, marks](cairo_t* pen, const glm::ivec2& pixels) {
    map->Paint(pen, pixels, map->Board().Size, marks.Look);
    mark(pen, map->Board(), marks);
  };
  return drawing;
}

}  // namespace

std::vector<Drawing> PaintMaps() {
  std::vector<Drawing> maps{PaintWorld()};
  for (int number = 1; !game::NameOf(game::MapName(number)).empty(); ++number) {
    const auto name = game::MapName(number);
    const auto map = std::make_shared<const PaintedMap>(game::ReadBoard(name));
    const glm::vec2& size = map->Board().Size;
    // The small board of the same sea is chosen by the preview of the large one.
    if (name != game::MapName::IoniumSmall) {
      const glm::ivec2 preview(PreviewWidth, std::lround(PreviewWidth * size.y / size.x));
      maps.push_back(paintedAs(fmt::format("map_{:02}_preview", number), map, preview, Large));
      maps.back().IsPainting = true;
    }
    maps.push_back(paintedAs(fmt::format("map_{:02}_miniature", number), map, glm::ivec2(MiniatureSize), Small));
  }
  return maps;
}
