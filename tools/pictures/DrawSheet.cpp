// Draws pictures on one sheet, so that a person can judge them:
// draw-sheet PICTURES SHEET.png [BEGINNING OF THEIR NAMES]
// Each picture stands on the sheet in three sizes, on light and on dark ground.

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <memory>

#include "tools/pictures/Drawing.h"
#include "tools/pictures/Maps.h"

namespace {

// In pixels, for the longer side of a picture. The first must be the largest, because paintCells
// aligns the others to it, and the cell measures below repeat these numbers.
constexpr double Sizes[] = {96, 48, 24};
constexpr double Gap = 8;
constexpr double TextHeight = 14;
// Three pictures with a gap before, between and after them: 168 + 32 = 200.
constexpr double CellWidth = 96 + 48 + 24 + 4 * Gap;
constexpr double CellHeight = 96 + 2 * Gap;
constexpr int Columns = 5;

struct Color {
  double Red, Green, Blue;
};
constexpr Color Grounds[] = {{0.95, 0.9, 0.8}, {0.23, 0.14, 0.1}};

// Paints two cells side by side, one for each ground, with the same three sizes in both.
void paintCells(cairo_t* pen, const Drawing& drawing, double left, double top) {
  const glm::dvec2 native(drawing.Native);
  for (const Color& ground : Grounds) {
    cairo_set_source_rgb(pen, ground.Red, ground.Green, ground.Blue);
    cairo_rectangle(pen, left, top, CellWidth, CellHeight);
    cairo_fill(pen);
    double at = left + Gap;
    for (const double size : Sizes) {
      // The longer side becomes `size` and the proportions stay: 200 by 100 at size 48 gives 48 by
      // 24. Smaller sizes start lower, so that the squares around them share their lower edge.
      drawing.Paint(pen, {at, top + Gap + Sizes[0] - size}, native * (size / std::max(native.x, native.y)));
      at += size + Gap;
    }
    left += CellWidth;
  }
}

void drawSheet(const std::vector<Drawing>& drawings, const char* file) {
  // Rounded up, so that a last row that is not full still gets its place: 11 drawings need (11 +
  // 4) / 5 = 3 rows.
  const int rows = (static_cast<int>(drawings.size()) + Columns - 1) / Columns;
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> sheet(
      cairo_image_surface_create(CAIRO_FORMAT_RGB24, static_cast<int>(Columns * 2 * CellWidth),
                                 static_cast<int>(rows * (CellHeight + TextHeight))),
      cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(sheet.get()), cairo_destroy);
  for (size_t i = 0; i < drawings.size(); ++i) {
    const double left = static_cast<double>(i % Columns) * 2 * CellWidth;
    const double top = static_cast<double>(i / Columns) * (CellHeight + TextHeight);
    paintCells(pen.get(), drawings[i], left, top + TextHeight);
    cairo_set_source_rgb(pen.get(), 1, 1, 1);
    // The name stands in the strip above the cells, its baseline 3 pixels over them.
    cairo_move_to(pen.get(), left + Gap, top + TextHeight - 3);
    cairo_show_text(pen.get(), drawings[i].Name.c_str());
  }
  const auto status = cairo_surface_write_to_png(sheet.get(), file);
  if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error(cairo_status_to_string(status));
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) {
    std::cerr << "usage: draw-sheet PICTURES SHEET.png [BEGINNING]\n";
    return EXIT_FAILURE;
  }
  const std::string beginning = count > 3 ? arguments[3] : "";
  try {
    auto drawings = ReadDrawings(arguments[1]);
    // The maps get all drawings that were read, so this must come before the filter below, which
    // could remove some that they use.
    std::ranges::move(PaintMaps(drawings), std::back_inserter(drawings));
    // Small variants are left out even if their names match the beginning.
    std::erase_if(drawings, [&](const Drawing& drawing) {
      return !drawing.Name.starts_with(beginning) || drawing.Name.ends_with("_small");
    });
    std::ranges::sort(drawings, {}, &Drawing::Name);
    drawSheet(drawings, arguments[2]);
  } catch (const std::exception& error) {
    std::cerr << "The sheet cannot be drawn: " << error.what() << '\n';
    return EXIT_FAILURE;
  }
  return EXIT_SUCCESS;
}
