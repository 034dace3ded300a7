#pragma once

#include <vector>

#include "engine/interface/LayoutGroup.h"

namespace engine {

/// Puts the children one behind the other at the sizes that they ask for, and begins a new row where one is full. What
/// a row leaves goes to those of its children that ask for more, in its height, too.
class FlowGroup : public LayoutGroup {
public:
  /// Between the children of a row, and between rows.
  const glm::vec2& Spacing() const { return spacing; }
  void SetSpacing(const glm::vec2& value) { change(spacing, value); }

  /// Rows hold equally many, in columns of one width that fill the room.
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
  /// Of all columns, where rows are even.
  float columnWidth = 0;
  glm::vec2 spacing{0};
  std::vector<Row> rows;
};

}  // namespace engine
