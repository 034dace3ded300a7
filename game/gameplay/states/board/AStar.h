#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace game {

/// How far it is from each place of the board to each other one for somebody who is about to move.
class MovementMap {
public:
  explicit MovementMap(int32_t size) : size(size), lengths(static_cast<size_t>(size) * size, NoWay) {}

  int32_t Size() const { return size; }
  bool IsConnected(int32_t from, int32_t to) const { return Length(from, to) != NoWay; }
  int32_t Length(int32_t from, int32_t to) const { return lengths[static_cast<size_t>(from) * size + to]; }
  /// It may be 0.
  void Connect(int32_t from, int32_t to, int32_t length) { lengths[static_cast<size_t>(from) * size + to] = length; }

private:
  static constexpr int32_t NoWay = -1;

  int32_t size;
  std::vector<int32_t> lengths;
};

/// Looks for the shortest ways over the board. Places are rows of the map.
class AStar {
public:
  /// From the start to the target, both included; empty where none leads there. Of equal ones it is that through the
  /// place which was found last.
  static std::vector<int32_t> GetPath(int32_t startIndex, int32_t targetIndex, const MovementMap& map);
  /// The places at each distance from the start, which is alone in the first layer.
  static std::vector<std::vector<int32_t>> GetAvailablePaths(int32_t startIndex, int32_t maxDistance,
                                                             const MovementMap& map);
};

}  // namespace game
