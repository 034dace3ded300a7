#pragma once

#include <string>

#include "game/foundation/Enums.h"

namespace game {

/// One player of a room: a person, or an AI player whom the owner has added.
struct Seat {
  std::string Nickname = {};
  /// Names the seat while the room lives.
  int32_t ActorID = 0;
  /// Who he is in the rules; -1 before the game starts.
  int32_t PlayerInGameID = -1;
  game::PlayerType PlayerType = game::PlayerType::Invalid;
  game::PlayerColor PlayerColor = game::PlayerColor::Invalid;
  /// -1 where he has chosen none.
  int32_t SlotId = -1;
  /// The user, also where his name has changed; empty for an AI player.
  std::string UserId = {};
  /// He sits at this device. The master plays AI players here.
  bool IsLocal = false;
  /// He is there. AI players always are.
  bool IsActive = false;
  bool Ready = false;
  bool RoomOwner = false;
  /// An AI player who took over from a person, and from whom.
  bool Kicked = false;
  int32_t ActorIDBeforeKick = -1;

  bool IsAI() const { return PlayerType != game::PlayerType::Human; }
  /// His seat waits for him.
  bool IsAway() const { return !IsAI() && !IsActive; }

  friend bool operator==(const Seat&, const Seat&) = default;
};

}  // namespace game
