/*
 * Gives every child a cell of the same size and derives the grid from the number of columns, which
 * columns() takes from the limit. Under Limit::Width that number depends on the element's present
 * width, so the heights come out right only after the widths have been arranged, as Layout does
 * it.
 */
#include "engine/interface/GridGroup.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Rounds up, so that a partly filled row counts: 7 children in 3 columns give 9 / 3 = 3 rows.
int divideUp(int count, int by) {
  return (count + by - 1) / by;
}

}  // namespace

void GridGroup::SetLimit(Limit by, int count) {
  change(limit, by);
  // At least 1, because columns() divides by this value.
  change(limitCount, std::max(count, 1));
}

Need GridGroup::Measure(Axis axis) {
  const float padding = Padding().Sum(axis);
  if (axis == Vertical) {
    const float height = lengthOf(divideUp(count(), columns()), Vertical) + padding;
    return {height, height, -1};
  }
  if (limit != Limit::Width) {
    const float width = lengthOf(columns(), Horizontal) + padding;
    return {width, width, -1};
  }
  // Prefers a roughly square grid: 7 children ask for 3 columns. The minimum is a single column.
  const int square = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count()))));
  return {lengthOf(1, Horizontal) + padding, lengthOf(square, Horizontal) + padding, -1};
}

void GridGroup::Arrange(Axis axis) {
  const int columnCount = columns();
  const int rowCount = divideUp(count(), columnCount);
  const int inRow = std::min(columnCount, count());
  const float start = startOf(axis, lengthOf(axis == Horizontal ? inRow : rowCount, axis));
  for (int index = 0; index < count(); ++index) {
    // With 7 children in 3 columns and 3 rows, index 5 lands in column 2, row 1 when filled along
    // rows, and in column 1, row 2 when filled along columns.
    const int column = along == Horizontal ? index % columnCount : index / rowCount;
    const int row = along == Horizontal ? index / columnCount : index % rowCount;
    const int cell = axis == Horizontal ? column : row;
    elements()[index]->Place(axis, start + cell * (cellSize[axis] + spacing[axis]), cellSize[axis]);
  }
}

int GridGroup::columnsWithin(float width) const {
  const float step = cellSize.x + spacing.x;
  if (step <= 0) return std::max(count(), 1);
  // A tolerance of a thousandth of a unit for rounding, so that a width measured for n columns holds n.
  return std::max(static_cast<int>(std::floor((width + spacing.x + 0.001f) / step)), 1);
}

int GridGroup::columns() const {
  if (limit == Limit::Columns) return limitCount;
  if (limit == Limit::Rows) return std::max(divideUp(count(), limitCount), 1);
  return columnsWithin(GetRectangle().Width() - Padding().Sum(Horizontal));
}

// The gap after the last cell doesn't count: 3 cells of 100 with a spacing of 10 take 3 * 110 - 10
// = 320.
float GridGroup::lengthOf(int cells, Axis axis) const {
  return cells > 0 ? cells * (cellSize[axis] + spacing[axis]) - spacing[axis] : 0;
}

}  // namespace engine
