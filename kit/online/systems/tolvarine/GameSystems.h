#pragma once

#include "kit/online/systems/play/GameplaySystem_core.h"
#include "kit/online/systems/rooms/ActorsSystem_core.h"
#include "kit/online/systems/rooms/RoomSystem_core.h"
#include "kit/online/systems/tolvarine/RoomModelManager.h"

// What this game says to the systems of the layer that leave something open.

namespace game::online::systems {

class RoomActors : public ActorsSystem_core {
public:
  using ActorsSystem_core::ActorsSystem_core;
  /// Whoever has a colour.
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
  /// What takes something back is shown when the room has done so.
  bool isAlreadyOnScreen(const std::any& moveInfo) const override;

private:
  std::vector<Seat> seats() const;

  RoomModelManager models;
};

class GameRoom : public RoomSystem_core {
public:
  using RoomSystem_core::RoomSystem_core;

  /// All seats are taken by players who are ready, and those whom the matchmaker found want to play.
  bool CanGameBeStarted() const override;
  bool CheckIfActorCustomDataIsLegalToJoin(const ActorCustomData_Core& actorCustomData) const override;
  /// Lists show what the creator has chosen, whoever sits in the room.
  bool UpdateRoomPublicCustomData() override { return false; }
  using RoomSystem_core::UpdateRoomPublicCustomData;
  std::map<int32_t, int32_t> GetUniqueValuesDict(const ActorCustomData_Core& actorCustomData) const override;
};

class GameActorData : public IActorDataProvider_core {
public:
  explicit GameActorData(const GameServerSocket& socket) : socket(socket) {}

  ActorCustomData_Core GetActorData(const ActorData& actor) const override { return actor.actorCustomData; }
  /// A free colour. Those whom the matchmaker has sent come at the same time: each takes that of his place.
  ActorCustomData_Core GetRandomActorCustomData(game::PlayerType playerType) const override;

  std::string LocalUserId;

private:
  const GameServerSocket& socket;
};

}  // namespace game::online::systems
