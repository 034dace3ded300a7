#include "game/cartography/Distances.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "game/cartography/Noise.h"

namespace game {
namespace {

constexpr float NearReach = 0.4f;
constexpr float FarSpacing = 0.25f;

float distanceTo(const glm::vec2& point, const glm::vec2& from, const glm::vec2& to) {
  const glm::vec2 along = to - from;
  const float square = glm::dot(along, along);
  const float part = square > 0 ? glm::clamp(glm::dot(point - from, along) / square, 0.0f, 1.0f) : 0.0f;
  return glm::distance(point, from + along * part);
}

/// Calls `visit` with the column and row of each grid point in the bounding box of a line, which is widened by `reach`.
template <typename Visit>
void visitAround(const Field& grid, const glm::vec2& from, const glm::vec2& to, float reach, Visit visit) {
  const glm::ivec2 last(grid.Columns() - 1, grid.Rows() - 1);
  const glm::ivec2 low = glm::clamp(glm::ivec2(glm::ceil(grid.CellOf(glm::min(from, to) - reach))), {0, 0}, last);
  const glm::ivec2 high = glm::clamp(glm::ivec2(glm::floor(grid.CellOf(glm::max(from, to) + reach))), {0, 0}, last);
  for (int row = low.y; row <= high.y; ++row) {
    for (int column = low.x; column <= high.x; ++column) visit(column, row);
  }
}

Field distancesWithin(std::span<const Outline> outlines, Field grid, float reach) {
  grid.Change([&](const glm::vec2&, float) { return -reach; });
  for (const Outline& outline : outlines) {
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
      visitAround(grid, outline[j], outline[i], reach, [&](int column, int row) {
        float& value = grid(column, row);
        value = std::max(value, -distanceTo(grid.PointAt(column, row), outline[j], outline[i]));
      });
    }
  }
  VisitWithin(grid, outlines, [&](int column, int row) { grid(column, row) *= -1; });
  return grid;
}

}  // namespace

void VisitWithin(const Field& grid, std::span<const Outline> outlines, const std::function<void(int, int)>& visit) {
  std::vector<float> crossings;
  for (int row = 0; row < grid.Rows(); ++row) {
    const float y = grid.PointAt(0, row).y;
    crossings.clear();
    for (const Outline& outline : outlines) {
      for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const glm::vec2& a = outline[i];
        const glm::vec2& b = outline[j];
        if ((a.y > y) != (b.y > y)) crossings.push_back(a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y));
      }
    }
    std::ranges::sort(crossings);
    for (size_t i = 0; i + 1 < crossings.size(); i += 2) {
      const int from = std::max(0, static_cast<int>(std::ceil(grid.CellOf({crossings[i], y}).x)));
      const int to = std::min(grid.Columns() - 1, static_cast<int>(std::floor(grid.CellOf({crossings[i + 1], y}).x)));
      for (int column = from; column <= to; ++column) visit(column, row);
    }
  }
}

Field DistancesWithin(std::span<const Outline> outlines, const Field& grid, float reach) {
  // Far from the outlines a coarse grid is exact enough, and much faster.
  const Field far = distancesWithin(outlines, Field(grid.Low(), grid.High(), FarSpacing), reach);
  Field distances = distancesWithin(outlines, grid, NearReach);
  distances.Change(
      [&](const glm::vec2& point, float value) { return std::abs(value) < NearReach ? value : far.At(point); });
  return distances;
}

void AddBed(Field& distances, std::span<const glm::vec2> line, float halfWidth, float reach, float bend) {
  for (size_t i = 0; i + 1 < line.size(); ++i) {
    visitAround(distances, line[i], line[i + 1], halfWidth + reach, [&](int column, int row) {
      glm::vec2 point = distances.PointAt(column, row);
      if (bend > 0) point += glm::vec2(Noise(point * 0.35f / bend, 91), Noise(point * 0.35f / bend, 92)) * bend;
      float& value = distances(column, row);
      value = std::min(value, distanceTo(point, line[i], line[i + 1]) - halfWidth);
    });
  }
}

}  // namespace game
