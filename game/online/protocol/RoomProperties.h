#pragma once

#include <span>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/protocol/RoomState.h"

namespace game::online {

/// Properties that are written together, as bits. Whoever may write one of these sets may write its properties.
enum class WriteSet : uint32_t {
  Creation = 1 << 0,
  /// "r" of one's own.
  Ready = 1 << 1,
  /// Back to "no", for everybody.
  Reset = 1 << 2,
  SeenResults = 1 << 3,
  AskForAnotherGame = 1 << 4,
  PrepareAnotherGame = 1 << 5,
  /// In-game ids, colours and the first saved game, in one request that expects "gs" as its author knew it.
  Start = 1 << 6,
  Save = 1 << 7,
  /// A seat for an AI player comes, changes or goes.
  AISeats = 1 << 8,
  /// An AI player takes a person's seat.
  Conversion = 1 << 9,
  ColourAndSlot = 1 << 10,
  Invitation = 1 << 11,
  /// The server's alone.
  Chat = 1 << 12,
  /// Whose turn it is after a move, in the same request.
  Turn = 1 << 13,
};

/// What the number behind a key counts.
enum class KeyIndex : uint8_t { None, Actor, AISeat, Colour, Slot, Position, Message };

enum class ValueKind : uint8_t { Bool = 1, Int32, Int64, Text, Bytes };  // as in Value

struct RoomProperty {
  std::string_view Key;
  KeyIndex Index;
  ValueKind Kind;
  /// Bits of WriteSet.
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
  /// The last step that he had handled.
  int64_t Handled = 0;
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
