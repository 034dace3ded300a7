#pragma once

#include "engine/storage/Alone.h"
#include "game/online/protocol/Packing.h"
#include "game/online/server/storage/Database.h"

namespace game::online {

template <typename T>
Blob Packed(const T& value) {
  return {Pack(value)};
}

template <typename T>
T Unpacked(const Cell& cell) {
  return Unpack<T>(std::get<Blob>(cell).Data);
}

/// Unpacks the first column of each row. Damaged records are logged and left out.
template <typename T>
std::vector<T> UnpackedRows(const Rows& rows) {
  std::vector<T> values;
  for (const auto& row : rows) {
    engine::DoAlone("a damaged record", [&] { values.push_back(Unpacked<T>(row[0])); });
  }
  return values;
}

}  // namespace game::online
