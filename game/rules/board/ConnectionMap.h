#pragma once

#include <vector>

#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Which place of the board leads to which other one, how far it is, and for whom. A link leads one way: from the place
/// of its row to the place of its column.
class ConnectionMap {
public:
  ConnectionMap() = default;
  explicit ConnectionMap(std::vector<Entity> connectedEntities);

  int32_t ArrSize() const { return static_cast<int32_t>(ConnectedEntities.size()); }
  /// Links a place to another one. The length is 1 to 127.
  void SetConnection(int32_t y, int32_t x, int32_t length, ColonistType colonistType);
  bool ConnectionExists(int32_t y, int32_t x) const { return GetConnectionLength(y, x) != 0; }
  int32_t GetConnectionLength(int32_t y, int32_t x) const { return cell(y, x) & LengthMask; }
  /// Sea or land.
  ColonistType GetConnectionType(int32_t y, int32_t x) const;

  /// The places that a link leads to from this one.
  std::vector<Entity> GetConnectedEntities(int32_t y) const;
  /// The rows that are linked with this one in either direction.
  std::vector<int32_t> GetConnectedIndexes(int32_t y) const;

  /// The place of each row.
  std::vector<Entity> ConnectedEntities;

private:
  static constexpr uint8_t LengthMask = 0x7F;
  static constexpr uint8_t SeaBit = 0x80;

  uint8_t cell(int32_t y, int32_t x) const { return map.at(static_cast<size_t>(y) * ArrSize() + x); }

  std::vector<uint8_t> map;
};

}  // namespace game
