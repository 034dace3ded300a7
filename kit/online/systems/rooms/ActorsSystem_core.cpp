/*
 * Answers questions about the players in a room and sends requests to change them. The lookups
 * read the state held by the room system and keep no copy, so their answers follow that state. The
 * changing methods check the caller's rights, then send an operation as JSON without touching the
 * local state. initSystem() has to run before anything else, because the other methods use the
 * pointers it sets.
 */
#include "kit/online/systems/rooms/ActorsSystem_core.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/PlayerTypes.h"
#include "kit/online/records/Json.h"
#include "kit/online/systems/rooms/RoomSystem_core.h"

namespace game::online::systems {

void ActorsSystem_core::initSystem(RoomSystem_core& room, const ILobbySystem_core& lobby,
                                   const IActorDataProvider_core& dataProvider, const ISessionProvider_core& session) {
  roomSystem = &room;
  lobbySystem = &lobby;
  actorDataProvider = &dataProvider;
  sessionProvider = &session;
}

// Without a room state this gives an empty map, so loops and searches need no test of their own.
// Otherwise the reference leads into the room state and must not be kept beyond it.
const std::map<int32_t, ActorData>& ActorsSystem_core::actors() const {
  static const std::map<int32_t, ActorData> None;
  return roomSystem->State() ? roomSystem->State()->actorsData.actors : None;
}

std::string ActorsSystem_core::localUserId() const {
  return sessionProvider->Session() ? sessionProvider->Session()->UserId : "";
}

// Returns the first match in the order of the map's keys, or null. The pointer leads into the room
// state.
const ActorData* ActorsSystem_core::findActor(const std::function<bool(const ActorData& actor)>& fits) const {
  for (const auto& [id, actor] : actors()) {
    if (fits(actor)) return &actor;
  }
  return nullptr;
}

// Null becomes nullopt, so the result of findActor() can be passed straight in.
std::optional<ActorData_core> ActorsSystem_core::shown(const ActorData* actor) const {
  if (!actor) return {};
  return ActorData_core{actor->actorId, roomSystem->ShownName(actor->actorName), actor->playerType,
                        actor->actorInGameID, actorDataProvider->GetActorData(*actor)};
}

// The callers don't await this, so `state` is taken by value to live as long as the coroutine.
// Errors are only logged: a true result from a caller doesn't mean that the server accepted the
// change.
Task<> ActorsSystem_core::send(RoomOpCode code, std::string state) {
  try {
    co_await socket.SendMatchState(lobbySystem->CurrentRoomID(), code, state);
  } catch (const ServerError& error) {
    DebugLogger_core::LogError(error.what());
  }
}

bool ActorsSystem_core::mayChangeAISeats() const {
  return isConnected() && lobbySystem->IsInRoom() && IsLocalPlayerRoomOwner();
}

bool ActorsSystem_core::AddAIPlayerToRoom(game::PlayerType aiType, const std::string& aiName,
                                          const ActorCustomData_Core& actorCustomData) {
  if (!mayChangeAISeats() || !IsAI(aiType) || aiName.empty()) return false;
  send(RoomOpCode::ADD_AI_ACTOR,
       ToJson(AddAIActorOpData{aiName, aiType, actorCustomData, roomSystem->GetUniqueValuesDict(actorCustomData)}));
  return true;
}

bool ActorsSystem_core::ModifyAIPlayerInRoom(int32_t actorId, const std::optional<std::string>& aiName,
                                             std::optional<game::PlayerType> newPlayerType,
                                             const std::optional<ActorCustomData_Core>& actorCustomData) {
  if (!mayChangeAISeats()) return false;
  // An empty name stands for no change of name, so an AI player can't be given an empty one.
  UpdateAIActorOpData update{.actorId = actorId, .actorName = aiName.value_or("")};
  // A type that isn't an AI type is dropped, but the other changes are still sent.
  if (newPlayerType && IsAI(*newPlayerType)) update.playerType = newPlayerType;
  if (actorCustomData) update.actorCustomData = *actorCustomData;
  const bool isAnythingNew =
      !update.actorName.empty() || update.playerType.has_value() || update.actorCustomData.IsThere();
  // With nothing to change, no message is sent and the result is still true.
  if (isAnythingNew) send(RoomOpCode::UPDATE_AI_ACTOR, ToJson(update));
  return true;
}

bool ActorsSystem_core::DeleteAIPlayer(int32_t actorId) {
  if (!mayChangeAISeats()) return false;
  send(RoomOpCode::REMOVE_AI_ACTOR, ToJson(RemoveAIActorOpData{actorId}));
  return true;
}

bool ActorsSystem_core::ModifyHumanPlayerInRoom(int32_t actorId, const ActorCustomData_Core& actorCustomData) {
  if (!isConnected() || !lobbySystem->IsInRoom() || !IsPlayerWithIDLocal(actorId)) return false;
  // Empty custom data sends nothing, yet counts as success.
  if (actorCustomData.IsThere()) {
    send(RoomOpCode::UPDATE_ACTOR_PROPERTIES, ToJson(UpdateActorPropertiesOpData{actorId, "", actorCustomData}));
  }
  return true;
}

std::vector<ActorData_core> ActorsSystem_core::GetActorsDataList() const {
  std::vector<ActorData_core> list;
  // shown() gives nullopt only for a null pointer, so the dereference always finds a value here.
  for (const auto& [id, actor] : actors()) list.push_back(*shown(&actor));
  return list;
}

std::optional<ActorData_core> ActorsSystem_core::GetLocalPlayerActorData() const {
  const auto userId = localUserId();
  // Without the test for an empty id, a player without a session would match a seat that has no
  // user id.
  return shown(findActor([&userId](const auto& actor) { return !userId.empty() && actor.userId == userId; }));
}

std::optional<ActorData_core> ActorsSystem_core::GetRoomOwnerData() const {
  return shown(findActor([this](const auto& actor) { return IsRoomOwner(actor.actorId); }));
}

int32_t ActorsSystem_core::GetLocalPlayerInGameId() const {
  const auto local = GetLocalPlayerActorData();
  // The number is reported only while connected; -1 also stands for having no seat.
  return isConnected() && local ? local->actorInGameID : -1;
}

int32_t ActorsSystem_core::GetActorIdForInGameId(int32_t inGameId) const {
  const auto* actor = findActor([inGameId](const auto& seat) { return seat.actorInGameID == inGameId; });
  return actor ? actor->actorId : -1;
}

int32_t ActorsSystem_core::GetActorIdForUserID(const std::string& userId) const {
  const auto* actor = findActor([&userId](const auto& seat) { return seat.userId == userId; });
  return actor ? actor->actorId : -1;
}

bool ActorsSystem_core::IsLocalPlayerRoomOwner() const {
  const auto userId = localUserId();
  return isConnected() && roomSystem->State() && !userId.empty() && roomSystem->State()->roomOwner == userId;
}

// Finding the actor proves that there is a room state, since actors() is empty without one. The
// state may therefore be dereferenced only after that test.
bool ActorsSystem_core::IsRoomOwner(int32_t actorID) const {
  const auto actor = actors().find(actorID);
  return actor != actors().end() && !actor->second.userId.empty() &&
         actor->second.userId == roomSystem->State()->roomOwner;
}

bool ActorsSystem_core::IsPlayerWithIDLocal(int32_t actorId) const {
  const auto actor = actors().find(actorId);
  return actor != actors().end() && !actor->second.userId.empty() && actor->second.userId == localUserId();
}

// A seat alone isn't enough: the user of that seat must also be among the room's presences.
bool ActorsSystem_core::IsActorInRoom(int32_t actorId) const {
  const auto actor = actors().find(actorId);
  return actor != actors().end() && roomSystem->State()->presences.contains(actor->second.userId);
}

bool ActorsSystem_core::IsLocalPlayerReadyToPlay() const {
  const auto local = GetLocalPlayerActorData();
  return local && IsPlayerReady(local->actorID);
}

bool ActorsSystem_core::AreAllPlayersReadyToPlay() const {
  // Looks for one actor who isn't ready and negates the result, so a room without actors gives
  // true.
  return !findActor([this](const auto& actor) { return !IsPlayerReady(actor.actorId); });
}

}  // namespace game::online::systems
