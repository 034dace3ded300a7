#pragma once

#include "engine/interface/LayoutGroup.h"

namespace engine {

/// Places the children in a grid of equal cells.
class GridGroup : public LayoutGroup {
public:
  /// What limits the length of a row: the available width, or a fixed number of columns or rows.
  enum class Limit { Width, Columns, Rows };

  void SetCellSize(const glm::vec2& value) { change(cellSize, value); }
  const glm::vec2& Spacing() const { return spacing; }
  void SetSpacing(const glm::vec2& value) { change(spacing, value); }
  void SetLimit(Limit by, int count = 1);
  /// Whether the grid is filled row by row (Horizontal) or column by column (Vertical).
  void SetAlong(Axis value) { change(along, value); }

  Need Measure(Axis axis) override;
  void Arrange(Axis axis) override;

private:
  int count() const { return static_cast<int>(elements().size()); }
  int columnsWithin(float width) const;
  int columns() const;
  float lengthOf(int cells, Axis axis) const;

  glm::vec2 cellSize{100};
  glm::vec2 spacing{0};
  Limit limit = Limit::Width;
  int limitCount = 1;
  Axis along = Horizontal;
};

}  // namespace engine
