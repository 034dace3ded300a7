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
  /// The number of the actor among the players of the game; -1 before the game starts.
  int32_t actorInGameID = -1;
  ActorCustomData_Core actorCustomData = {};
};

/// Provides the data that the game adds to each seat.
class IActorDataProvider_core {
public:
  virtual ~IActorDataProvider_core() = default;
  /// The actor's data, as other users see them.
  virtual ActorCustomData_Core GetActorData(const ActorData& actor) const = 0;
  virtual ActorCustomData_Core GetRandomActorCustomData(game::PlayerType playerType) const = 0;
};

/// The seats of the current room. After a request, the seats change only when the server has accepted the request.
/// Functions return -1, nullopt or an empty value if there is no such seat.
class IActorsSystem_core {
public:
  virtual ~IActorsSystem_core() = default;

  // Only the owner of the room can add, change and remove AI players.
  virtual bool AddAIPlayerToRoom(game::PlayerType aiType, const std::string& aiName,
                                 const ActorCustomData_Core& actorCustomData) = 0;
  /// Changes the given values of an AI player, and leaves the others.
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
  /// Whether the actor's user is in the room now.
  virtual bool IsActorInRoom(int32_t actorId) const = 0;
  virtual bool IsPlayerReady(int32_t actorID) const = 0;
  virtual bool IsLocalPlayerReadyToPlay() const = 0;
  virtual bool AreAllPlayersReadyToPlay() const = 0;

  engine::Event<void()> OnActorsInRoomDataChanged;
};

}  // namespace game::online::systems
