#pragma once

#include "kit/online/systems/play/GameplaySystem_core.h"
#include "kit/online/systems/rooms/ActorsSystem_core.h"
#include "kit/online/systems/rooms/RoomSystem_core.h"
#include "kit/online/systems/tolvarine/RoomModelManager.h"

// The online systems that a game has to complete, for Tolvarine.

namespace game::online::systems {

class RoomActors : public ActorsSystem_core {
public:
  using ActorsSystem_core::ActorsSystem_core;
  /// Whether the actor has a colour.
  bool IsPlayerReady(int32_t actorID) const override;
};

class RoomGameplay : public GameplaySystem_core {
public:
  explicit RoomGameplay(const GameServer& server);

  const RoomModelManager& Models() const { return models; }

protected:
  OnlineGameModelManager_core& manager() override { return models; }
  std::unique_ptr<GameModelBase_core> createNewGameModel() override;
  std::map<int32_t, int32_t> getActorsInGameIdsDictionary() const override;
  /// Returns false for a move without actions. Such a move takes back an earlier one, and is only shown when the room
  /// has accepted it.
  bool isAlreadyOnScreen(const std::any& moveInfo) const override;

private:
  std::vector<Seat> seats() const;

  RoomModelManager models;
};

class GameRoom : public RoomSystem_core {
public:
  using RoomSystem_core::RoomSystem_core;

  /// Whether all seats are taken by players who are ready. In a room of the matchmaker, all players must have voted,
  /// too.
  bool CanGameBeStarted() const override;
  bool CheckIfActorCustomDataIsLegalToJoin(const ActorCustomData_Core& actorCustomData) const override;
  /// Does nothing: the room's data in the lobby are its creator's options, which don't depend on the seats.
  bool UpdateRoomPublicCustomData() override { return false; }
  using RoomSystem_core::UpdateRoomPublicCustomData;
  std::map<int32_t, int32_t> GetUniqueValuesDict(const ActorCustomData_Core& actorCustomData) const override;
};

class GameActorData : public IActorDataProvider_core {
public:
  explicit GameActorData(const GameServerSocket& socket) : socket(socket) {}

  ActorCustomData_Core GetActorData(const ActorData& actor) const override { return actor.actorCustomData; }
  /// Returns a free colour. In a room of the matchmaker all players join at the same time, so the colour depends on the
  /// user's place in the list of expected players.
  ActorCustomData_Core GetRandomActorCustomData(game::PlayerType playerType) const override;

  std::string LocalUserId;

private:
  const GameServerSocket& socket;
};

}  // namespace game::online::systems
