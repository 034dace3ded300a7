#include "kit/online/systems/connection/MatchMessages.h"

#include "kit/online/records/Json.h"

namespace game::online::systems {

namespace {

/// Converts the changes of a step to messages for one user. About his own moves and saved games he gets no message.
class Telling {
public:
  Telling(const MatchStep& step, const std::string& userId) : isAuthor(step.Author == userId) {}

  void Tell(const MatchChange& change) {
    switch (change.Code) {
      case RoomOpCode::START_GAME:
        return tellStart(*FromJson<StartGameOpData>(change.State));
      case RoomOpCode::SAVE_GAME:
        return tellOthers({change.Code, "{}"});
      case RoomOpCode::MOVE_INFO:
        return tellOthers(change);
      case RoomOpCode::INVITE_PLAYER:
        return tellInvitation(*FromJson<InvitedPlayerID>(change.State));
      default:
        Messages.push_back(change);
    }
  }

  template <typename T>
  void Tell(RoomOpCode code, const T& record) {
    Messages.push_back({code, ToJson(record)});
  }

  std::vector<MatchChange> Messages;
  /// Whether something has changed that no other message tells, so that RoomStateMessage is needed.
  bool IsWholeStateNeeded = false;

private:
  void tellOthers(const MatchChange& change) {
    if (!isAuthor) Messages.push_back(change);
  }

  void tellStart(const StartGameOpData& start) {
    Tell(RoomOpCode::START_GAME, StartGameOpData_Response{start.actorsInGameId});
    if (!isAuthor) Tell(RoomOpCode::GET_GAME_SAVE, GetGameSaveOpData_Response{start.save, 0, 1});
  }

  void tellInvitation(const InvitedPlayerID& invited) {
    if (invited.currentInvitationStatus == InvitationStatus::Sent) {
      Tell(RoomOpCode::INVITE_PLAYER, SendInvitationOpData_Response{invited.userId});
    } else {
      IsWholeStateNeeded = true;
    }
  }

  bool isAuthor;
};

/// The message that the state of the room has changed. Its record is empty, because the match already has the new
/// state.
const MatchChange RoomStateMessage = {RoomOpCode::GET_ROOM_STATE, "{}"};

}  // namespace

std::vector<MatchChange> MessagesOfEntry(const Match& match) {
  return {RoomStateMessage, {RoomOpCode::GET_GAME_SAVE, ToJson(GetGameSaveOpData_Response{match.State.save, 0, 1})}};
}

std::vector<MatchChange> ApplyAndTell(Match& match, const MatchStep& step, const std::string& userId) {
  const auto lobbyState = match.State.label.lobbyState;
  const auto owner = match.State.roomOwner;
  const auto master = match.State.masterClient;
  const auto toConvert = match.ActorsToConvert;
  Apply(match, step);

  Telling telling(step, userId);
  for (const auto& change : step.Changes) telling.Tell(change);
  const auto& state = match.State;
  if (state.roomOwner != owner)
    telling.Tell(RoomOpCode::ROOM_OWNER_CHANGED, RoomOwnerChanged_Response{state.roomOwner});
  if (state.masterClient != master) {
    telling.Tell(RoomOpCode::ROOM_MASTER_CLIENT_CHANGED, MasterClientChanged_Response{state.masterClient});
  }
  // The lobby state and ActorsToConvert have no messages of their own, but START_GAME implies the state GameStarted.
  const bool isNewLobbyState =
      state.label.lobbyState != lobbyState && state.label.lobbyState != RoomLobbyState::GameStarted;
  if (isNewLobbyState || telling.IsWholeStateNeeded || match.ActorsToConvert != toConvert) {
    telling.Tell(RoomStateMessage);
  }
  // The master hands the seats of users who have left for good to AI players.
  const bool isNewForMaster = match.ActorsToConvert.size() > toConvert.size() || state.masterClient != master;
  if (IsMaster(match, userId) && isNewForMaster && !match.ActorsToConvert.empty()) {
    telling.Tell(RoomOpCode::UPDATE_AI_ACTORS_LIST, UpdateAIActorsListOpData{match.ActorsToConvert});
  }
  return std::move(telling.Messages);
}

}  // namespace game::online::systems
