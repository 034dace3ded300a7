#pragma once

#include <span>

#include "game/online/protocol/MultiplayerConsts_core.h"
#include "game/online/protocol/RoomState.h"

namespace game::online {

/// Sets of properties that members write for one purpose, as bit flags. RoomProperties.cpp has a rule for each set: who
/// may write it, and when. Properties without a set, such as the saved game and chat lines, are written by the server
/// only.
enum class WriteSet : uint32_t {
  Creation = 1 << 0,
  /// The property "r" of the member himself: whether he is ready.
  Ready = 1 << 1,
  SeenResults = 1 << 2,
  ForgetResults = 1 << 3,
  AskForAnotherGame = 1 << 4,
  PrepareAnotherGame = 1 << 5,
  /// Adding, changing and removing an AI player.
  AISeats = 1 << 6,
  ColourAndSlot = 1 << 7,
  Invitation = 1 << 8,
};

/// What the number at the end of a key means, such as the 3 of "r3".
enum class KeyIndex : uint8_t { None, Actor, AISeat, Colour, Slot, Position, Message };

enum class ValueKind : uint8_t { Bool = 1, Int32, Int64, Text, Bytes };  // The types of a Value, in the same order.

struct RoomProperty {
  std::string_view Key;
  KeyIndex Index;
  ValueKind Kind;
  /// Flags of WriteSet; 0 if only the server writes the property.
  uint32_t Sets;
  /// Whether lists of rooms contain the property.
  bool Listed = false;
};

/// All properties that a room may have, including the options from RoomOptions.h.
std::span<const RoomProperty> RoomProperties();

/// Joins a key and its number: "r" and 3 make "r3".
std::string IndexedKey(std::string_view key, int32_t index);

/// Finds the property for a key that may end with a number, such as "r3", and writes the number to `index`. Returns
/// null for an unknown key.
const RoomProperty* FindProperty(std::string_view key, int32_t* index = nullptr);

bool IsGameRunning(const RoomState& room);
/// The colour that an actor has chosen, as a number from 1; 0 if he has none.
int32_t ColorOf(const RoomState& room, int32_t actor);
/// The numbers of the room's AI players. The keys of an AI player's properties end with his number.
std::vector<int32_t> AIPlayersIn(const RoomState& room);

/// A member's request to change the room.
struct RoomRequest {
  /// The server makes either all of these changes or none.
  std::vector<RoomChange> Changes;
  /// The request is refused unless the room's properties have these values. Null stands for a missing property.
  Dictionary Expected;
};

/// Returns why the member `author` may not make this request; empty if he may.
std::string WhyRefused(const RoomState& room, int32_t author, const RoomRequest& request);

/// Returns why a room can't be created with these properties; empty if it can. Properties that this program doesn't
/// know are accepted, because a newer program may have sent them.
std::string WhyRefused(const Dictionary& created);

}  // namespace game::online
