#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace game {

/// The connections between neighbouring places of the board, as one colonist can use them. Each has a length in steps.
class MovementMap {
public:
  explicit MovementMap(int32_t size) : size(size), lengths(static_cast<size_t>(size) * size, NoWay) {}

  int32_t Size() const { return size; }
  bool IsConnected(int32_t from, int32_t to) const { return Length(from, to) != NoWay; }
  int32_t Length(int32_t from, int32_t to) const { return lengths[static_cast<size_t>(from) * size + to]; }
  /// Sets the length of a connection in steps. The length may be 0.
  void Connect(int32_t from, int32_t to, int32_t length) { lengths[static_cast<size_t>(from) * size + to] = length; }

private:
  static constexpr int32_t NoWay = -1;

  int32_t size;
  std::vector<int32_t> lengths;
};

/// Finds the shortest paths over the board. Places are given by their indexes in the MovementMap.
class AStar {
public:
  /// Returns the places on the shortest path, including the start and the target; empty if there is no path. Of several
  /// shortest paths, the same one is returned every time.
  static std::vector<int32_t> GetPath(int32_t startIndex, int32_t targetIndex, const MovementMap& map);
  /// Returns the places that are at most `maxDistance` steps away from the start. Element N of the result contains the
  /// places at a distance of N steps; element 0 contains the start.
  static std::vector<std::vector<int32_t>> GetAvailablePaths(int32_t startIndex, int32_t maxDistance,
                                                             const MovementMap& map);
};

}  // namespace game
