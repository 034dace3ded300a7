#pragma once

#include "engine/interface/LayoutGroup.h"

namespace engine {

/// Puts the children into cells of one size.
class GridGroup : public LayoutGroup {
public:
  /// What decides where a row ends.
  enum class Limit { Width, Columns, Rows };

  void SetCellSize(const glm::vec2& value) { change(cellSize, value); }
  const glm::vec2& Spacing() const { return spacing; }
  void SetSpacing(const glm::vec2& value) { change(spacing, value); }
  void SetLimit(Limit by, int count = 1);
  /// Along which axis the children follow each other.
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
