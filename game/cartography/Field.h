#pragma once

#include <algorithm>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <vector>

namespace game {

/// A value for every point of a part of a board. The values are stored for the points of a grid.
class Field {
public:
  Field() = default;
  Field(const glm::vec2& from, const glm::vec2& to, float spacing, float value = 0)
      : corner(from),
        scale(1 / spacing),
        columns(static_cast<int>((to.x - from.x) * scale) + 2),
        rows(static_cast<int>((to.y - from.y) * scale) + 2),
        values(static_cast<size_t>(columns) * rows, value) {}

  int Columns() const { return columns; }
  int Rows() const { return rows; }
  float& operator()(int column, int row) { return values[static_cast<size_t>(row) * columns + column]; }
  float operator()(int column, int row) const { return values[static_cast<size_t>(row) * columns + column]; }
  glm::vec2 Low() const { return corner; }
  glm::vec2 High() const { return PointAt(columns - 2, rows - 2); }

  /// Replaces the value of each grid point by `change(point, value)`.
  template <typename Function>
  void Change(Function change) {
    for (int row = 0; row < rows; ++row) {
      for (int column = 0; column < columns; ++column) {
        float& value = (*this)(column, row);
        value = change(PointAt(column, row), value);
      }
    }
  }

  glm::vec2 PointAt(int column, int row) const { return corner + glm::vec2(column, row) / scale; }
  glm::vec2 CellOf(const glm::vec2& point) const { return (point - corner) * scale; }

  /// The value at any point, interpolated linearly between grid points. Points outside the grid have the value of its
  /// edge.
  float At(const glm::vec2& point) const {
    const float x = std::clamp((point.x - corner.x) * scale, 0.0f, columns - 1.001f);
    const float y = std::clamp((point.y - corner.y) * scale, 0.0f, rows - 1.001f);
    const int column = static_cast<int>(x);
    const int row = static_cast<int>(y);
    const float* cell = &values[static_cast<size_t>(row) * columns + column];
    const float lower = cell[0] + (cell[1] - cell[0]) * (x - column);
    const float upper = cell[columns] + (cell[columns + 1] - cell[columns]) * (x - column);
    return lower + (upper - lower) * (y - row);
  }

  /// The value at any point by quadratic interpolation. Linear interpolation would show as creases in the relief.
  float SmoothAt(const glm::vec2& point) const {
    const float x = std::clamp((point.x - corner.x) * scale, 1.0f, columns - 2.001f) + 0.5f;
    const float y = std::clamp((point.y - corner.y) * scale, 1.0f, rows - 2.001f) + 0.5f;
    const int column = static_cast<int>(x);
    const int row = static_cast<int>(y);
    const auto blend = [](float part, const float* first, int step) {
      const float middle = 0.75f - (part - 0.5f) * (part - 0.5f);
      return first[0] * 0.5f * (1 - part) * (1 - part) + first[step] * middle + first[2 * step] * 0.5f * part * part;
    };
    const float* cell = &values[static_cast<size_t>(row - 1) * columns + column - 1];
    const float lines[] = {blend(x - column, cell, 1), blend(x - column, cell + columns, 1),
                           blend(x - column, cell + 2 * columns, 1)};
    return blend(y - row, lines, 1);
  }

private:
  glm::vec2 corner{};
  float scale = 1;
  int columns = 0;
  int rows = 0;
  std::vector<float> values;
};

}  // namespace game
