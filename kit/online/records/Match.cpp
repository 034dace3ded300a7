#include "kit/online/records/Match.h"

#include <algorithm>
#include <stdexcept>

#include "kit/online/records/Json.h"

namespace game::online::systems {

namespace {

constexpr size_t ChatHistory = 50;

bool isThere(const Match& match, const ActorData& actor) {
  return match.State.presences.contains(actor.userId);
}

/// Chooses a new master and owner if the present master has left the room: the present user with the lowest actor id
/// or, if none has a seat, any present user.
void findMaster(Match& match) {
  auto& state = match.State;
  const auto& actors = state.actorsData.actors;
  const auto present = std::ranges::find_if(actors, [&](const auto& actor) { return isThere(match, actor.second); });
  const bool isMasterThere = state.presences.contains(state.masterClient);
  // After the start of the game, the master needs a seat.
  if (isMasterThere && (!match.IsStarted() || match.FindActorOf(state.masterClient))) return;
  if (present != actors.end()) {
    state.masterClient = present->second.userId;
  } else if (!isMasterThere) {
    state.masterClient = state.presences.empty() ? "" : state.presences.begin()->first;
  }
  state.roomOwner = state.masterClient;
}

class Applying {
public:
  Applying(Match& match, const MatchStep& step) : match(match), state(match.State), step(step) {}

  void operator()(const MatchChange& change) {
    switch (change.Code) {
      case RoomOpCode::START_GAME:
        return read<StartGameOpData>(change);
      case RoomOpCode::JOIN_GAME:
      case RoomOpCode::ADD_AI_ACTOR:
        return read<SeatedActor>(change);
      case RoomOpCode::UPDATE_AI_ACTOR:
        return read<UpdateAIActorOpData>(change);
      case RoomOpCode::REMOVE_AI_ACTOR:
        return read<RemoveAIActorOpData>(change);
      case RoomOpCode::INVITE_PLAYER:
        return read<InvitedPlayerID>(change);
      case RoomOpCode::SAVE_GAME:
        return read<SaveGameOpData>(change);
      case RoomOpCode::END_GAME:
        return read<EndGameOpData_Response>(change);
      case RoomOpCode::GAME_END_SEEN:
        return read<GameEndSeenOpData>(change);
      case RoomOpCode::MOVE_INFO:
        return read<MoveInfoOpData>(change);
      case RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER:
        return read<UpdateActorsInGameOrderOpData_Response>(change);
      case RoomOpCode::ACTOR_KICKED:
        return read<ActorKickedOpData_Response>(change);
      case RoomOpCode::TIME_LIMIT_WARNING:
        match.IsWarned = true;
        return;
      case RoomOpCode::NEW_GAME_RESULT_ESTABLISHED:
        return read<NewGameResultEstablishedOpData>(change);
      case RoomOpCode::ABANDON_GAME:
        return read<AbandonGameOpData_Response>(change);
      case RoomOpCode::UPDATE_ACTOR_PROPERTIES:
        return read<UpdateActorPropertiesOpData>(change);
      case RoomOpCode::CHAT_MESSAGE:
        return read<ChatMessageOpData_Response>(change);
      case RoomOpCode::UPDATE_CUSTOM_PUBLIC_ROOM_DATA:
        return read<UpdateCustomPublicRoomDataOpData>(change);
      case RoomOpCode::UPDATE_CUSTOM_ROOM_DATA:
        return read<UpdateCustomRoomDataOpData>(change);
      case RoomOpCode::USER_JOINED_ROOM:
        return read<UserJoinRoom_Response>(change);
      case RoomOpCode::USER_LEFT_ROOM:
        return read<UserLeftRoom_Response>(change);
      case RoomOpCode::START_DECISION_PROCESS_WITH_TIMELIMIT:
        return read<StartDecisionProcessOpData_Response>(change);
      case RoomOpCode::VOTE_ON_DECISION:
        return read<VoteOnDecisionOpData_Response>(change);
      case RoomOpCode::END_DECISION_PROCESS_WITH_TIMELIMIT:
        return cancel(DecisionState::DecisionProcessEnded);
      case RoomOpCode::DECISION_TIME_RUN_OUT:
        return cancel(DecisionState::TimeForDecisionHasRunOut);
      case RoomOpCode::GAME_RESULT_ACKNOWLEDGMENT:
        return read<GameResultAcknowledgementOpData_Response>(change);
      default:
        return;
    }
  }

  /// Updates what depends on several changes: the number of actors, whether the room is full, and the master.
  void Finish() {
    state.label.actorsCount = static_cast<int32_t>(state.actorsData.actors.size());
    if (!match.IsStarted()) {
      const bool isFull = state.label.maxPlayers > 0 && state.label.actorsCount >= state.label.maxPlayers;
      state.label.lobbyState = isFull ? RoomLobbyState::Full : RoomLobbyState::Open;
    }
    findMaster(match);
  }

private:
  template <typename T>
  void read(const MatchChange& change) {
    if (const auto record = FromJson<T>(change.State)) apply(*record);
  }

  void apply(const StartGameOpData& start) {
    save(start.save, [](const MatchMove&) { return true; });
    for (const auto& [actorId, inGameId] : start.actorsInGameId) {
      if (auto* actor = find(actorId)) actor->actorInGameID = inGameId;
    }
    state.label.lobbyState = RoomLobbyState::GameStarted;
  }

  void apply(const SeatedActor& joined) {
    const auto& actor = joined.actorData;
    match.Uniques[actor.actorId] = joined.actorUniques;
    state.actorsData.actors[actor.actorId] = actor;
    state.actorsData.nextActorId = std::max(state.actorsData.nextActorId, actor.actorId + 1);
    for (auto& player : state.invitationsData.players) {
      if (player.userId == actor.userId) player.currentInvitationStatus = InvitationStatus::Accepted;
    }
  }

  void apply(const UpdateAIActorOpData& update) {
    auto* actor = find(update.actorId);
    if (!actor) return;
    setProperties(*actor, update.actorName, update.actorCustomData);
    if (!update.playerType) return;
    actor->playerType = *update.playerType;
    if (!match.IsStarted()) return;
    vacate(*actor);
    actor->actorState = ActorState::ConvertedIntoAI;
    std::erase(match.ActorsToConvert, actor->actorId);
  }

  void apply(const RemoveAIActorOpData& removed) { state.actorsData.actors.erase(removed.actorId); }

  void apply(const InvitedPlayerID& invited) {
    auto& players = state.invitationsData.players;
    const auto known = std::ranges::find(players, invited.userId, &InvitedPlayerID::userId);
    if (known == players.end()) {
      players.push_back(invited);
    } else {
      *known = invited;
    }
  }

  void apply(const SaveGameOpData& saved) {
    save(saved.save, [this](const MatchMove& move) { return move.Step <= step.LastAppliedStep; });
  }

  void apply(const EndGameOpData_Response&) {
    state.label.lobbyState = RoomLobbyState::GameEnded;
    state.humanActorsOrder.clear();
    match.ActorsToConvert.clear();
  }

  void apply(const GameEndSeenOpData& end) { match.ReportedResults[end.userId] = end; }

  void apply(const MoveInfoOpData& move) {
    match.ReportedResults.clear();
    match.Moves.push_back({step.Number, step.Author, step.AuthorWasMaster, move.move});
    match.MovedSinceOrder.push_back(step.Author);
  }

  void apply(const UpdateActorsInGameOrderOpData_Response& order) {
    state.humanActorsOrder = order.humanActorsOrder;
    state.moveLimitTimestamp = order.moveLimitTimestamp;
    match.MovedSinceOrder.clear();
    match.IsWarned = false;
  }

  void apply(const ActorKickedOpData_Response& kicked) {
    for (const auto actorId : kicked.actorIds) {
      const auto* actor = find(actorId);
      if (!actor) continue;
      const auto expected = state.expectedActors.find(actor->userId);
      if (expected != state.expectedActors.end()) expected->second.actorState = ExpectedActorState::Kicked;
      leaveForGood(actorId);
    }
  }

  void apply(const NewGameResultEstablishedOpData& established) {
    if (established.gameResultId < 0 || established.gameResultId > std::ssize(state.gameResults)) return;
    const auto id = static_cast<size_t>(established.gameResultId);
    if (id == state.gameResults.size()) state.gameResults.emplace_back();
    state.gameResults[id] = established.gameResult;
  }

  void apply(const AbandonGameOpData_Response& abandoned) { leaveForGood(abandoned.actorId); }

  void apply(const UpdateActorPropertiesOpData& update) {
    if (auto* actor = find(update.actorId)) setProperties(*actor, update.actorName, update.actorCustomData);
  }

  void apply(const ChatMessageOpData_Response& message) {
    auto& history = state.chatMessageHistory;
    history.push_back(message);
    if (history.size() > ChatHistory) history.erase(history.begin());
  }

  void apply(const UpdateCustomPublicRoomDataOpData& update) { state.label.customData = update.customData; }
  void apply(const UpdateCustomRoomDataOpData& update) { state.customData = update.customData; }

  void apply(const UserJoinRoom_Response& joined) {
    const auto& user = joined.userPresence.value();
    state.presences[user.userId] = user;
    const auto expected = state.expectedActors.find(user.userId);
    if (expected != state.expectedActors.end()) expected->second.actorState = ExpectedActorState::Entered;
  }

  void apply(const UserLeftRoom_Response& left) {
    const auto& userId = left.userPresence.value().userId;
    state.presences.erase(userId);
    if (match.IsEnded()) match.LeftAfterEnd.push_back(userId);
  }

  void apply(const StartDecisionProcessOpData_Response& started) {
    state.decisions.decisions.emplace(started.decision.decisionId, started.decision);
    state.decisions.nextDecisionId = started.decision.decisionId;
  }

  void apply(const VoteOnDecisionOpData_Response& vote) {
    const auto decision = state.decisions.decisions.find(vote.decisionId);
    if (decision != state.decisions.decisions.end()) decision->second.votes[vote.userId] = vote.vote;
  }

  void apply(const GameResultAcknowledgementOpData_Response& acknowledged) {
    auto& result = state.gameResults.at(static_cast<size_t>(acknowledged.gameResultId));
    if (result) result->acknowledgements[acknowledged.userId] = acknowledged.ackTimestamp;
  }

  void cancel(DecisionState how) {
    const auto decision = state.decisions.decisions.find(state.decisions.nextDecisionId);
    if (decision != state.decisions.decisions.end()) decision->second.decisionState = how;
    match.IsCancelled = true;
  }

  template <typename Contained>
  void save(const std::string& game, Contained isContained) {
    state.save = game;
    std::erase_if(match.Moves, isContained);
  }

  /// Takes the seat from its user. Before the game starts, the seat is removed; later it stays for an AI player.
  void leaveForGood(int32_t actorId) {
    auto* actor = find(actorId);
    if (!actor) return;
    if (!match.IsStarted()) {
      state.actorsData.actors.erase(actorId);
      return;
    }
    vacate(*actor);
    actor->actorState = ActorState::PernamentlyLeft;
    std::erase_if(state.humanActorsOrder, [&](const auto& next) { return next.actorId == actorId; });
    if (!match.IsEnded()) match.ActorsToConvert.push_back(actorId);
  }

  static void vacate(ActorData& actor) {
    if (!actor.userId.empty()) actor.kickedUserId = std::exchange(actor.userId, {});
  }

  static void setProperties(ActorData& actor, const std::string& name, const ActorCustomData_Core& customData) {
    if (!name.empty()) actor.actorName = name;
    if (customData.IsThere()) actor.actorCustomData = customData;
  }

  ActorData* find(int32_t actorId) {
    const auto found = state.actorsData.actors.find(actorId);
    return found == state.actorsData.actors.end() ? nullptr : &found->second;
  }

  Match& match;
  RoomState& state;
  const MatchStep& step;
};

}  // namespace

const ActorData* Match::FindActor(int32_t actorId) const {
  const auto found = State.actorsData.actors.find(actorId);
  return found == State.actorsData.actors.end() ? nullptr : &found->second;
}

const ActorData* Match::FindActorOf(std::string_view userId) const {
  const auto found =
      std::ranges::find_if(State.actorsData.actors, [&](const auto& actor) { return actor.second.userId == userId; });
  return userId.empty() || found == State.actorsData.actors.end() ? nullptr : &found->second;
}

const DecisionData_core* Match::CurrentDecision() const {
  const auto found = State.decisions.decisions.find(State.decisions.nextDecisionId);
  return found == State.decisions.decisions.end() ? nullptr : &found->second;
}

void Apply(Match& match, const MatchStep& step) {
  if (step.Number != match.Step + 1) throw std::logic_error("a room's steps are out of order");
  Applying applying(match, step);
  for (const auto& change : step.Changes) applying(change);
  applying.Finish();
  match.Step = step.Number;
}

}  // namespace game::online::systems
