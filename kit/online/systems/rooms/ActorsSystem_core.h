#pragma once

#include "kit/online/systems/lobby/ILobbySystem_core.h"
#include "kit/online/systems/rooms/IActorsSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

namespace game::online::systems {

class RoomSystem_core;

/// The seats of the current room. A game derives its own class from this one, and defines when a player is ready.
class ActorsSystem_core : public OnlineSystem_core, public IActorsSystem_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  void initSystem(RoomSystem_core& room, const ILobbySystem_core& lobby, const IActorDataProvider_core& dataProvider,
                  const ISessionProvider_core& session);

  bool AddAIPlayerToRoom(game::PlayerType aiType, const std::string& aiName,
                         const ActorCustomData_Core& actorCustomData) override;
  bool ModifyAIPlayerInRoom(int32_t actorId, const std::optional<std::string>& aiName,
                            std::optional<game::PlayerType> newPlayerType,
                            const std::optional<ActorCustomData_Core>& actorCustomData) override;
  bool DeleteAIPlayer(int32_t actorId) override;
  /// Changes the data of the user's own seat. Returns false for any other seat.
  bool ModifyHumanPlayerInRoom(int32_t actorId, const ActorCustomData_Core& actorCustomData);

  std::vector<ActorData_core> GetActorsDataList() const override;
  std::optional<ActorData_core> GetLocalPlayerActorData() const override;
  std::optional<ActorData_core> GetRoomOwnerData() const override;
  int32_t GetLocalPlayerInGameId() const override;
  int32_t GetActorIdForInGameId(int32_t inGameId) const override;
  int32_t GetActorIdForUserID(const std::string& userId) const override;
  bool IsLocalPlayerRoomOwner() const override;
  bool IsRoomOwner(int32_t actorID) const override;
  bool IsPlayerWithIDLocal(int32_t actorId) const override;
  bool IsActorInRoom(int32_t actorId) const override;
  bool IsLocalPlayerReadyToPlay() const override;
  bool AreAllPlayersReadyToPlay() const override;

protected:
  const std::map<int32_t, ActorData>& actors() const;

private:
  bool mayChangeAISeats() const;
  Task<> send(RoomOpCode code, std::string state);
  std::string localUserId() const;
  /// The first actor for whom `fits` returns true; null if there is none.
  const ActorData* findActor(const std::function<bool(const ActorData& actor)>& fits) const;
  std::optional<ActorData_core> shown(const ActorData* actor) const;

  RoomSystem_core* roomSystem = nullptr;
  const ILobbySystem_core* lobbySystem = nullptr;
  const IActorDataProvider_core* actorDataProvider = nullptr;
  const ISessionProvider_core* sessionProvider = nullptr;
};

}  // namespace game::online::systems
