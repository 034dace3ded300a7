#pragma once

#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "kit/online/records/RoomMessages.h"

namespace game::online::systems {

/// A seat of the room as the game and the windows see it.
struct ActorData_core {
  int32_t actorID = 0;
  std::string actorName = {};
  game::PlayerType playerType = game::PlayerType::Invalid;
  /// Who he is in the rules; -1 before the game starts.
  int32_t actorInGameID = -1;
  ActorCustomData_Core actorCustomData = {};
};

/// What only the game knows of actors.
class IActorDataProvider_core {
public:
  virtual ~IActorDataProvider_core() = default;
  /// What others are to see of him.
  virtual ActorCustomData_Core GetActorData(const ActorData& actor) const = 0;
  virtual ActorCustomData_Core GetRandomActorCustomData(game::PlayerType playerType) const = 0;
};

/// The seats of the current room. They change when the room says so, never by a request alone. Where there is no
/// answer, it is -1, null or empty.
class IActorsSystem_core {
public:
  virtual ~IActorsSystem_core() = default;

  // The owner adds, changes and removes AI players.
  virtual bool AddAIPlayerToRoom(game::PlayerType aiType, const std::string& aiName,
                                 const ActorCustomData_Core& actorCustomData) = 0;
  /// What isn't given stays.
  virtual bool ModifyAIPlayerInRoom(int32_t actorId, const std::optional<std::string>& aiName,
                                    std::optional<game::PlayerType> newPlayerType,
                                    const std::optional<ActorCustomData_Core>& actorCustomData) = 0;
  virtual bool DeleteAIPlayer(int32_t actorId) = 0;

  virtual std::vector<ActorData_core> GetActorsDataList() const = 0;
  virtual std::optional<ActorData_core> GetLocalPlayerActorData() const = 0;
  virtual std::optional<ActorData_core> GetRoomOwnerData() const = 0;
  virtual int32_t GetLocalPlayerInGameId() const = 0;
  virtual int32_t GetActorIdForInGameId(int32_t inGameId) const = 0;
  virtual int32_t GetActorIdForUserID(const std::string& userId) const = 0;

  virtual bool IsLocalPlayerRoomOwner() const = 0;
  virtual bool IsRoomOwner(int32_t actorID) const = 0;
  virtual bool IsPlayerWithIDLocal(int32_t actorId) const = 0;
  /// His user is there.
  virtual bool IsActorInRoom(int32_t actorId) const = 0;
  virtual bool IsPlayerReady(int32_t actorID) const = 0;
  virtual bool IsLocalPlayerReadyToPlay() const = 0;
  virtual bool AreAllPlayersReadyToPlay() const = 0;

  engine::Event<void()> OnActorsInRoomDataChanged;
};

}  // namespace game::online::systems
