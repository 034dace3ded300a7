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

/// One in which the user has a seat.
struct SavedRoom_core {
  RoomLabel_core roomLabel = {};
  /// His.
  int32_t actorId = 0;
  /// Who is to move.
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

/// Which leagues may join, as the creator sees it.
enum class RoomLeaguePermission : int32_t {
  Invalid,
  All,
  FromYours,
  FromYoursAndLower,
  FromYoursAndHigher,
  FromYoursLowerAndHigher,
};

/// In days, but for live games.
enum class TimeLimitForMove : int32_t {
  NoLimit = 0,
  OneDay = 1,
  TwoDays = 2,
  ThreeDays = 3,
  OneWeek = 7,
  LiveGame = 1000,
};

}  // namespace game::online::systems
