#include "game/cartography/Territories.h"

#include <cmath>
#include <deque>
#include <glm/geometric.hpp>

#include "game/cartography/Distances.h"
#include "game/cartography/Noise.h"

namespace game {
namespace {

constexpr float GridSpacing = 1.0f / 8;
/// The outlines of provinces may differ from the coast by up to this distance, in board units.
constexpr float Sliver = 0.15f;
/// An outline that comes this near to the edge of the board, in board units, isn't a border there: the province goes on
/// beyond the edge.
constexpr float Cut = 0.02f;

/// How far provinces go on beyond the left and the right edge of the board, in board units, and how much that differs
/// from place to place.
constexpr float Beyond = 3.2f;
constexpr float BeyondWaves = 1.8f;
/// How much the borders of provinces wind beyond the edge of the board.
constexpr float Winding = 0.6f;

using Borders = std::vector<std::pair<glm::vec2, glm::vec2>>;

/// The parts of a province's outlines that are neither coast nor the edge of the board.
Borders bordersOf(const BoardOutlines& area, const Field& coast, const glm::vec2& edge) {
  const auto isCoast = [&](const glm::vec2& point) { return coast.At(point) < Sliver; };
  Borders borders;
  for (const auto& outline : area) {
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
      const glm::vec2& from = outline[j];
      const glm::vec2& to = outline[i];
      const glm::vec2 nearer = glm::min(glm::abs(from), glm::abs(to));
      const bool isCut = nearer.x >= edge.x || nearer.y >= edge.y;
      if (!isCut && !(isCoast(from) && isCoast((from + to) * 0.5f) && isCoast(to))) borders.emplace_back(from, to);
    }
  }
  return borders;
}

/// Lets a province end a little beyond the left and the right edge of the board. Nothing is known about its borders
/// there, so they are made up. `inside` is the distance from the province's borders, negative outside; `edge` is the
/// distance of the board's edge from its middle.
void endBeyond(Field& inside, float edge) {
  for (int row = 0; row < inside.Rows(); ++row) {
    for (int column = 0; column < inside.Columns(); ++column) {
      const glm::vec2 point = inside.PointAt(column, row);
      const float beyond = std::abs(point.x) - edge;
      if (beyond <= 0) continue;
      const glm::vec2 beside(std::copysign(edge - GridSpacing, point.x),
                             point.y + Winding * beyond * SoftNoise(point * 0.5f, 31));
      const float fromEnd = Beyond + BeyondWaves * SoftNoise(point * 0.3f, 32) - beyond;
      // The corners between both borders are round.
      const glm::vec2 near = glm::max(Territories::Reach - glm::vec2(inside.At(beside), fromEnd), 0.f);
      inside(column, row) = Territories::Reach - glm::length(near);
    }
  }
}

/// The province of each grid point.
class Owners {
public:
  Owners(const BoardFile& board, const Field& coast, const glm::vec2& edge)
      : grid(coast.Low(), coast.High(), GridSpacing),
        owners(static_cast<size_t>(grid.Columns()) * grid.Rows(), Unknown) {
    for (int row = 0; row < grid.Rows(); ++row) {
      for (int column = 0; column < grid.Columns(); ++column) {
        const glm::vec2 point = grid.PointAt(column, row);
        const glm::vec2 off = glm::abs(point);
        if (off.x < edge.x && off.y < edge.y && coast.At(point) > Sliver) at({column, row}) = Nobody;
      }
    }
    for (size_t i = 0; i < board.Provinces.size(); ++i) {
      const auto take = [&](int column, int row) { at({column, row}) = static_cast<int>(i); };
      VisitWithin(grid, board.Provinces[i].Area, take);
    }
    spread();
  }

  const Field& Grid() const { return grid; }
  bool Owns(size_t province, const glm::ivec2& cell) const {
    const glm::ivec2 last(grid.Columns() - 1, grid.Rows() - 1);
    return owners[indexOf(glm::min(cell, last))] == static_cast<int>(province);
  }

private:
  enum : int { Unknown = -2, Nobody = -1 };

  size_t indexOf(const glm::ivec2& cell) const { return static_cast<size_t>(cell.y) * grid.Columns() + cell.x; }
  int& at(const glm::ivec2& cell) { return owners[indexOf(cell)]; }

  /// Gives each unknown grid point the owner of the nearest known one.
  void spread() {
    std::deque<glm::ivec2> next;
    for (int row = 0; row < grid.Rows(); ++row) {
      for (int column = 0; column < grid.Columns(); ++column) {
        if (at({column, row}) != Unknown) next.emplace_back(column, row);
      }
    }
    for (; !next.empty(); next.pop_front()) {
      const glm::ivec2 from = next.front();
      for (const glm::ivec2& step : {glm::ivec2(1, 0), glm::ivec2(-1, 0), glm::ivec2(0, 1), glm::ivec2(0, -1)}) {
        const glm::ivec2 to = from + step;
        if (to.x < 0 || to.y < 0 || to.x >= grid.Columns() || to.y >= grid.Rows() || at(to) != Unknown) continue;
        at(to) = at(from);
        next.push_back(to);
      }
    }
  }

  Field grid;
  std::vector<int> owners;
};

}  // namespace

Territories::Territories(const BoardFile& board, const Field& coast) {
  const glm::vec2 edge = board.Size * 0.5f - Cut;
  const Owners owners(board, coast, edge);
  const Field& grid = owners.Grid();
  for (size_t i = 0; i < board.Provinces.size(); ++i) {
    const BoardOutlines& area = board.Provinces[i].Area;
    Province province{glm::vec2(INFINITY), glm::vec2(-INFINITY), {}};
    for (const auto& outline : area) {
      for (const glm::vec2& point : outline) {
        province.Low = glm::min(province.Low, point);
        province.High = glm::max(province.High, point);
      }
    }
    for (int axis = 0; axis < 2; ++axis) {
      const float most = edge[axis] + Beyond + BeyondWaves + Reach;
      const float low = province.Low[axis] <= -edge[axis] ? -most : province.Low[axis] - Reach;
      const float high = province.High[axis] >= edge[axis] ? most : province.High[axis] + Reach;
      province.Low[axis] = std::max(low, coast.Low()[axis]);
      province.High[axis] = std::min(high, coast.High()[axis]);
    }
    const glm::ivec2 first = glm::max(glm::ivec2(grid.CellOf(province.Low)), glm::ivec2(0));
    province.Inside = Field(grid.PointAt(first.x, first.y), province.High, GridSpacing, Reach);
    for (const auto& [from, to] : bordersOf(area, coast, edge)) {
      AddBed(province.Inside, std::array{from, to}, 0, Reach);
    }
    for (int row = 0; row < province.Inside.Rows(); ++row) {
      for (int column = 0; column < province.Inside.Columns(); ++column) {
        if (!owners.Owns(i, first + glm::ivec2(column, row))) province.Inside(column, row) *= -1;
      }
    }
    endBeyond(province.Inside, board.Size.x * 0.5f);
    provinces.push_back(std::move(province));
  }
}

Territories::Part Territories::Within(const glm::vec2& low, const glm::vec2& high) const {
  Part part;
  part.all = this;
  for (size_t i = 0; i < provinces.size(); ++i) {
    const Province& province = provinces[i];
    const bool isAbove = province.Low.x < high.x && province.Low.y < high.y;
    if (isAbove && province.High.x > low.x && province.High.y > low.y) part.provinces.push_back(i);
  }
  return part;
}

Territories::Place Territories::Part::At(const glm::vec2& point) const {
  Place place;
  for (const size_t index : provinces) {
    const Province& province = all->provinces[index];
    if (point.x < province.Low.x || point.y < province.Low.y) continue;
    if (point.x > province.High.x || point.y > province.High.y) continue;
    const float inside = province.Inside.At(point);
    place.Border = std::min(place.Border, std::abs(inside));
    if (inside <= place.Inside) continue;
    place.Inside = inside;
    place.Province = index;
  }
  return place;
}

}  // namespace game
