#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace game {

/// The connections between neighbouring places of the board, each with its length in steps, for one colonist who is
/// about to move.
class MovementMap {
public:
  explicit MovementMap(int32_t size) : size(size), lengths(static_cast<size_t>(size) * size, NoWay) {}

  int32_t Size() const { return size; }
  bool IsConnected(int32_t from, int32_t to) const { return Length(from, to) != NoWay; }
  int32_t Length(int32_t from, int32_t to) const { return lengths[static_cast<size_t>(from) * size + to]; }
  /// Sets the length of a connection in steps. It may be 0.
  void Connect(int32_t from, int32_t to, int32_t length) { lengths[static_cast<size_t>(from) * size + to] = length; }

private:
  static constexpr int32_t NoWay = -1;

  int32_t size;
  std::vector<int32_t> lengths;
};

/// Finds the shortest paths over the board. Places are given by their index in the MovementMap.
class AStar {
public:
  /// Returns the shortest path from the start to the target, with both ends; empty if there is none. Among equally
  /// short paths, the search prefers places that it has found last.
  static std::vector<int32_t> GetPath(int32_t startIndex, int32_t targetIndex, const MovementMap& map);
  /// Returns the places within maxDistance steps of the start, sorted into one list for each distance. The start itself
  /// is in the list for distance 0.
  static std::vector<std::vector<int32_t>> GetAvailablePaths(int32_t startIndex, int32_t maxDistance,
                                                             const MovementMap& map);
};

}  // namespace game
