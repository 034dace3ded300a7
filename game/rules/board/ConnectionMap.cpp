/*
 * Stores the matrix row by row in one array, with a byte per link that holds the length in the low
 * seven bits and the sea flag in the top bit.
 */
#include "game/rules/board/ConnectionMap.h"

#include <stdexcept>

namespace game {

// All cells start at 0, which means no link. The size is taken from the member, because the
// parameter has already been moved from.
ConnectionMap::ConnectionMap(std::vector<Entity> connectedEntities)
    : ConnectedEntities(std::move(connectedEntities)), map(ConnectedEntities.size() * ConnectedEntities.size()) {}

void ConnectionMap::SetConnection(int32_t y, int32_t x, int32_t length, ColonistType colonistType) {
  if (length < 1 || length > LengthMask) throw std::out_of_range("a link of the board has an impossible length");
  const bool sea = colonistType == ColonistType::SeaColonist;
  // A sea link of length 3 becomes 0x83, and a land link of the same length 0x03.
  map.at(static_cast<size_t>(y) * ArrSize() + x) = static_cast<uint8_t>(length | (sea ? SeaBit : 0));
}

ColonistType ConnectionMap::GetConnectionType(int32_t y, int32_t x) const {
  return cell(y, x) & SeaBit ? ColonistType::SeaColonist : ColonistType::LandColonist;
}

std::vector<Entity> ConnectionMap::GetConnectedEntities(int32_t y) const {
  std::vector<Entity> entities;
  for (int32_t x = 0; x < ArrSize(); ++x) {
    if (ConnectionExists(y, x)) entities.push_back(ConnectedEntities[x]);
  }
  return entities;
}

std::vector<int32_t> ConnectionMap::GetConnectedIndexes(int32_t y) const {
  std::vector<int32_t> indexes;
  for (int32_t x = 0; x < ArrSize(); ++x) {
    if (ConnectionExists(y, x) || ConnectionExists(x, y)) indexes.push_back(x);
  }
  return indexes;
}

}  // namespace game
