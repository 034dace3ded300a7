#pragma once

#include <string_view>

#include "kit/online/records/RoomMessages.h"

// The rooms of the second layer of online play, which are called matches. A match is the result of all its steps: the
// server and all clients apply them in the same order by the same function, Apply, and so have the same match. An actor
// is a seat, taken by a user or an AI player. The master is the user whose device saves the game and moves for AI
// players.

namespace game::online::systems {

/// One change of a match. State is a record as JSON; the switch in Match.cpp shows its type for each code.
struct MatchChange {
  RoomOpCode Code{};
  std::string State = {};

  friend bool operator==(const MatchChange&, const MatchChange&) = default;
};

/// The changes of one request, or of one event on the server. All changes of a step are applied and stored together.
struct MatchStep {
  static constexpr uint8_t Kind = 6;
  std::string Match = {};
  /// The number of the step. Steps are counted from 1 without gaps.
  int64_t Number = 0;
  /// The id of the user who has caused the step; empty for the server.
  std::string Author = {};
  bool AuthorWasMaster = false;
  /// The number of the last step that the author's device had applied when it sent the request. A saved game in this
  /// step contains all moves up to there.
  int64_t LastAppliedStep = 0;
  std::vector<MatchChange> Changes = {};

  friend bool operator==(const MatchStep&, const MatchStep&) = default;
};

/// The record of JOIN_GAME and ADD_AI_ACTOR: the new seat, and its values that no other seat may have (see
/// Match::Uniques).
struct SeatedActor {
  ActorData actorData = {};
  std::map<int32_t, int32_t> actorUniques = {};
};

/// A move that the saved game of the match doesn't contain yet.
struct MatchMove {
  int64_t Step = 0;
  std::string UserId = {};
  bool UserWasMaster = false;
  std::string Move = {};

  friend bool operator==(const MatchMove&, const MatchMove&) = default;
};

struct Match {
  std::string Id = {};
  /// The number of the last applied step.
  int64_t Step = 0;
  RoomState State = {};
  /// The moves since the saved game, in their order. The saved game (State.save) and these moves make the present game.
  std::vector<MatchMove> Moves = {};
  /// The actors whose users have left for good. The master still has to hand their seats to AI players.
  std::vector<int32_t> ActorsToConvert = {};
  /// The values that no other actor may have, by actor id, then by kind of value. The game defines the kinds, for
  /// example the colour.
  std::map<int32_t, std::map<int32_t, int32_t>> Uniques = {};
  /// The ids of the users who have moved since the order of players was last set.
  std::vector<std::string> MovedSinceOrder = {};
  /// Whether the players whose turn it is were warned that their time runs out.
  bool IsWarned = false;
  /// The ids of the users who have left the room after the end of the game. When all have, the room is deleted.
  std::vector<std::string> LeftAfterEnd = {};
  /// Whether the match fell through before its start, because a player whom the matchmaker had found rejected it, left
  /// or didn't answer in time.
  bool IsCancelled = false;
  /// The results of a ranked game that single devices have reported, by user id. A second device must confirm a result.
  /// A further move deletes the reported results, because the game goes on.
  std::map<std::string, GameEndSeenOpData> ReportedResults = {};

  const ActorData* FindActor(int32_t actorId) const;
  const ActorData* FindActorOf(std::string_view userId) const;
  bool IsStarted() const { return State.label.lobbyState >= RoomLobbyState::GameStarted; }
  bool IsEnded() const { return State.label.lobbyState == RoomLobbyState::GameEnded; }
  /// The present vote, or the last one; null if there was none.
  const DecisionData_core* CurrentDecision() const;

  friend bool operator==(const Match&, const Match&) = default;
};

inline bool IsMaster(const Match& match, const std::string& userId) {
  return !userId.empty() && match.State.masterClient == userId;
}

/// Applies a step. A match must not be changed in any other way. Throws unless the step is the next one.
void Apply(Match& match, const MatchStep& step);

}  // namespace game::online::systems
