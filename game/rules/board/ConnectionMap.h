#pragma once

#include <vector>

#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The adjacency matrix of the board: for each pair of places, the length and the type of the link between them. Links
/// are directed, from the place of the row (y) to that of the column (x).
class ConnectionMap {
public:
  ConnectionMap() = default;
  explicit ConnectionMap(std::vector<Entity> connectedEntities);

  int32_t ArrSize() const { return static_cast<int32_t>(ConnectedEntities.size()); }
  /// Links the place y to the place x. The length is from 1 to 127.
  void SetConnection(int32_t y, int32_t x, int32_t length, ColonistType colonistType);
  bool ConnectionExists(int32_t y, int32_t x) const { return GetConnectionLength(y, x) != 0; }
  int32_t GetConnectionLength(int32_t y, int32_t x) const { return cell(y, x) & LengthMask; }
  /// The type of colonists that can use the link.
  ColonistType GetConnectionType(int32_t y, int32_t x) const;

  /// The places to which links lead from the place with the index y.
  std::vector<Entity> GetConnectedEntities(int32_t y) const;
  /// The indices of all places that are linked with the place y, in either direction.
  std::vector<int32_t> GetConnectedIndexes(int32_t y) const;

  /// The places, by their indices in the matrix.
  std::vector<Entity> ConnectedEntities;

private:
  static constexpr uint8_t LengthMask = 0x7F;
  static constexpr uint8_t SeaBit = 0x80;

  uint8_t cell(int32_t y, int32_t x) const { return map.at(static_cast<size_t>(y) * ArrSize() + x); }

  std::vector<uint8_t> map;
};

}  // namespace game
