#pragma once

#include <algorithm>

#include "kit/online/records/RoomState.h"

namespace game::online::systems {

/// A room as lists show it.
struct RoomLabel_core {
  std::string roomId = {};
  std::string roomName = {};
  RoomPublicCustomData_Core roomPublicCustomData = {};
  TimeLimit timeLimit = TimeLimit::NoLimit;
  int32_t maxPlayers = 0;
  int32_t actorsCount = 0;
  bool passwordProtected = false;
  RoomLobbyState roomLobbyState = RoomLobbyState::Invalid;
  MatchType_core roomType = MatchType_core::Invalid;
};

/// A room in which the user has a seat.
struct SavedRoom_core {
  RoomLabel_core roomLabel = {};
  /// The user's own seat.
  int32_t actorId = 0;
  /// The actors whose turn it is.
  std::vector<ActorIdNamePair> currentActors = {};
  int64_t moveLimitTimestamp = 0;

  bool IsActorCurrentActor() const {
    return std::ranges::find(currentActors, actorId, &ActorIdNamePair::actorId) != currentActors.end();
  }
};

inline std::vector<std::string*> UserTexts(RoomLabel_core& label) {
  return {&label.roomName};
}
inline std::vector<std::string*> UserTexts(SavedRoom_core& room) {
  std::vector<std::string*> texts = {&room.roomLabel.roomName};
  for (auto& actor : room.currentActors) texts.push_back(&actor.actorName);
  return texts;
}

/// Which leagues may join a room, compared with the league of its creator.
enum class RoomLeaguePermission : int32_t {
  Invalid,
  All,
  FromYours,
  FromYoursAndLower,
  FromYoursAndHigher,
  FromYoursLowerAndHigher,
};

/// The time limit for a move in days. LiveGame stands for five minutes.
enum class TimeLimitForMove : int32_t {
  NoLimit = 0,
  OneDay = 1,
  TwoDays = 2,
  ThreeDays = 3,
  OneWeek = 7,
  LiveGame = 1000,
};

}  // namespace game::online::systems
