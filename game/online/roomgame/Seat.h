#pragma once

#include <string>

#include "game/foundation/Enums.h"

namespace game {

/// A seat of a room with its player: a person or an AI player.
struct Seat {
  std::string Nickname = {};
  /// The player's number, which never changes within a room. The numbers of AI players are above AIPlayerBaseActorID.
  int32_t ActorID = 0;
  /// The player's id in the game; -1 before the game starts.
  int32_t PlayerInGameID = -1;
  game::PlayerType PlayerType = game::PlayerType::Invalid;
  game::PlayerColor PlayerColor = game::PlayerColor::Invalid;
  /// The number of the place that the player has chosen; -1 if he has chosen none. In team play, the place decides his
  /// team.
  int32_t SlotId = -1;
  /// The id of the user's account; empty for an AI player.
  std::string UserId = {};
  /// Whether the player moves on this device: the user himself and, if he is the room's master, the AI players.
  bool IsLocal = false;
  /// Whether the player is present in the room. AI players are always present.
  bool IsActive = false;
  bool Ready = false;
  bool RoomOwner = false;
  /// Whether this AI player has taken the seat of a person (Kicked), and the former ActorID of this person.
  bool Kicked = false;
  int32_t ActorIDBeforeKick = -1;

  bool IsAI() const { return PlayerType != game::PlayerType::Human; }
  /// Whether the seat belongs to a person who isn't present.
  bool IsAway() const { return !IsAI() && !IsActive; }

  friend bool operator==(const Seat&, const Seat&) = default;
};

}  // namespace game
