#pragma once

#include <span>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/protocol/RoomState.h"

namespace game::online {

/// Properties that members write together, as bits. Whoever may write one of these sets may write its properties.
/// Whatever follows from the room's game, and who has said what, the server writes itself.
enum class WriteSet : uint32_t {
  Creation = 1 << 0,
  /// "r" of one's own.
  Ready = 1 << 1,
  SeenResults = 1 << 2,
  ForgetResults = 1 << 3,
  AskForAnotherGame = 1 << 4,
  PrepareAnotherGame = 1 << 5,
  /// A seat for an AI player comes, changes or goes.
  AISeats = 1 << 6,
  ColourAndSlot = 1 << 7,
  Invitation = 1 << 8,
};

/// What the number behind a key counts.
enum class KeyIndex : uint8_t { None, Actor, AISeat, Colour, Slot, Position, Message };

enum class ValueKind : uint8_t { Bool = 1, Int32, Int64, Text, Bytes };  // as in Value

struct RoomProperty {
  std::string_view Key;
  KeyIndex Index;
  ValueKind Kind;
  /// Bits of WriteSet; 0 for what only the server writes.
  uint32_t Sets;
  /// Lists of rooms may show it.
  bool Listed = false;
};

/// All properties that a room may have. What its owner chooses for its game stands in RoomOptions.h.
std::span<const RoomProperty> RoomProperties();

/// A key and the number behind it, as "r" and 3 make "r3".
std::string IndexedKey(std::string_view key, int32_t index);

/// The property that a whole key names, and its number; null for an unknown key.
const RoomProperty* FindProperty(std::string_view key, int32_t* index = nullptr);

bool IsGameRunning(const RoomState& room);
/// Counted from 1; 0 without one.
int32_t ColorOf(const RoomState& room, int32_t actor);
/// The numbers behind their keys.
std::vector<int32_t> AIPlayersIn(const RoomState& room);

/// What a member asks for.
struct RoomRequest {
  /// They happen together or not at all.
  std::vector<RoomChange> Changes;
  /// Values that the room must have before; null stands for a missing one.
  Dictionary Expected;
};

/// Why a member may not change the room like this; empty when he may.
std::string WhyRefused(const RoomState& room, int32_t author, const RoomRequest& request);

/// The same for the properties that a room is created with. Those of newer players aren't known yet, and are left out.
std::string WhyRefused(const Dictionary& created);

}  // namespace game::online
