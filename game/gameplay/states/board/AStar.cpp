#include "game/gameplay/states/board/AStar.h"

#include <algorithm>
#include <list>

namespace game {

namespace {

struct Location {
  int32_t Index;
  int32_t DistFromStart;
  const Location* Parent;
};

/// Visits places in the order of their distance from the start (Dijkstra's algorithm), up to the target or the longest
/// distance. Each location points to the one before it. These pointers stay valid when an element moves from one list
/// to the other.
std::list<Location> explore(int32_t start, int32_t target, int32_t maxDistance, const MovementMap& map) {
  std::list<Location> open{{start, 0, nullptr}};
  std::list<Location> closed;
  while (!open.empty()) {
    const auto nearest = std::ranges::min_element(open, {}, &Location::DistFromStart);
    if (nearest->DistFromStart > maxDistance) break;
    closed.splice(closed.end(), open, nearest);
    const Location& current = closed.back();
    if (current.Index == target) break;
    for (int32_t next = 0; next < map.Size(); ++next) {
      if (!map.IsConnected(current.Index, next) || std::ranges::find(closed, next, &Location::Index) != closed.end()) {
        continue;
      }
      const Location found{next, current.DistFromStart + map.Length(current.Index, next), &current};
      const auto known = std::ranges::find(open, next, &Location::Index);
      // Of equally distant places, the one that was found last is visited first.
      if (known == open.end()) {
        open.push_front(found);
      } else if (found.DistFromStart < known->DistFromStart) {
        *known = found;
      }
    }
  }
  return closed;
}

}  // namespace

std::vector<int32_t> AStar::GetPath(int32_t startIndex, int32_t targetIndex, const MovementMap& map) {
  const auto visited = explore(startIndex, targetIndex, INT32_MAX, map);
  std::vector<int32_t> path;
  if (visited.back().Index != targetIndex) return path;
  for (const Location* place = &visited.back(); place; place = place->Parent) path.push_back(place->Index);
  std::ranges::reverse(path);
  return path;
}

std::vector<std::vector<int32_t>> AStar::GetAvailablePaths(int32_t startIndex, int32_t maxDistance,
                                                           const MovementMap& map) {
  std::vector<std::vector<int32_t>> layers(maxDistance + 1);
  for (const Location& place : explore(startIndex, -1, maxDistance, map)) {
    layers[place.DistFromStart].push_back(place.Index);
  }
  return layers;
}

}  // namespace game
