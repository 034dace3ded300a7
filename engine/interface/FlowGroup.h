#pragma once

#include <vector>

#include "engine/interface/LayoutGroup.h"

namespace engine {

/// Places the children one after the other at their preferred sizes, and begins a new row where one is full. Free space
/// in a row goes to its flexible children.
class FlowGroup : public LayoutGroup {
public:
  /// The empty space: x between the children of a row, y between the rows.
  const glm::vec2& Spacing() const { return spacing; }
  void SetSpacing(const glm::vec2& value) { change(spacing, value); }

  /// Makes all rows equally long, in columns of equal width that fill the space.
  void SetEven(bool value) { change(isEven, value); }

  Need Measure(Axis axis) override;
  void Arrange(Axis axis) override;

private:
  struct Row {
    size_t End = 0;
    glm::vec2 Size{0};
    float Flexible = 0;
  };
  float roomInRow() const;
  float widthOf(const Rectangle& child) const;
  void breakRows();
  void fillRows();

  bool isEven = false;
  /// The width of all columns, where rows are even.
  float columnWidth = 0;
  glm::vec2 spacing{0};
  std::vector<Row> rows;
};

}  // namespace engine
