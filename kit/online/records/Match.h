#pragma once

#include <string_view>

#include "kit/online/records/RoomMessages.h"

// A room of this layer is a list of changes, too: servers, clients and waking rooms apply the same ones with the same
// function, and so hold the same.

namespace game::online::systems {

/// One operation, as the server has settled it: the record that everybody gets of it, as JSON. Where the room needs
/// more than that, it is the record that was sent.
struct MatchChange {
  RoomOpCode Code{};
  std::string State = {};

  friend bool operator==(const MatchChange&, const MatchChange&) = default;
};

/// Changes that happen together.
struct MatchStep {
  static constexpr uint8_t Kind = 6;
  std::string Match = {};
  /// Steps count from 1, without a gap.
  int64_t Number = 0;
  /// A user; empty for the server.
  std::string Author = {};
  bool AuthorWasMaster = false;
  /// The last step that the author had handled: his saved game contains the moves up to there, and his own.
  int64_t Handled = 0;
  std::vector<MatchChange> Changes = {};

  friend bool operator==(const MatchStep&, const MatchStep&) = default;
};

/// Somebody takes a seat: what everybody hears of it, and what no other may have.
struct SeatedActor {
  ActorData actorData = {};
  std::map<int32_t, int32_t> actorUniques = {};
};

/// A move that no saved game contains yet.
struct MatchMove {
  int64_t Step = 0;
  std::string UserId = {};
  bool UserWasMaster = false;
  std::string Move = {};

  friend bool operator==(const MatchMove&, const MatchMove&) = default;
};

struct Match {
  std::string Id = {};
  /// The last one that was applied.
  int64_t Step = 0;
  RoomState State = {};
  /// In the order in which they were made. The saved game and these are the room's game.
  std::vector<MatchMove> Moves = {};
  /// Who won't come back and still has a seat in the game: the master hands it to an AI player.
  std::vector<int32_t> ActorsToConvert = {};
  /// By actor: what no other may have.
  std::map<int32_t, std::map<int32_t, int32_t>> Uniques = {};
  /// Who has moved since the order of players was told.
  std::vector<std::string> Moved = {};
  /// Those who are to move were warned.
  bool IsWarned = false;
  /// Who has been there after the game's end.
  std::vector<std::string> Finished = {};
  /// Not everybody took the match that the matchmaker had found.
  bool IsCancelled = false;
  /// By user: the ends that no second device has confirmed yet. A later move shows that they were none.
  std::map<std::string, GameEndSeenOpData> EndsSeen = {};

  const ActorData* FindActor(int32_t actorId) const;
  const ActorData* FindActorOf(std::string_view userId) const;
  bool IsStarted() const { return State.label.lobbyState >= RoomLobbyState::GameStarted; }
  bool IsEnded() const { return State.label.lobbyState == RoomLobbyState::GameEnded; }
  /// Where there is none, null.
  const DecisionData_core* CurrentDecision() const;

  friend bool operator==(const Match&, const Match&) = default;
};

inline bool IsMaster(const Match& match, const std::string& userId) {
  return !userId.empty() && match.State.masterClient == userId;
}

/// The one road on which a room changes. The step must be the next one.
void Apply(Match& match, const MatchStep& step);

}  // namespace game::online::systems
