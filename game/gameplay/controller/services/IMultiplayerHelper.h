#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/events/Event.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/Enumerations.h"

namespace game {

class GameModel;

struct MultiplayerPlayerInfo {
  std::string Id;
  std::string Name;
  PlayerColor Color = PlayerColor::Invalid;
};

/// The online service, as far as a running game needs it. This is its form while nobody is connected.
class IMultiplayerHelper {
public:
  virtual ~IMultiplayerHelper();

  engine::Event<void(int32_t playerId, const MoveInfo& move)> OnOtherPlayerMadeActions;
  engine::Event<void()> OnOtherPlayerLeft;
  engine::Event<void()> OnOtherPlayerJoined;
  engine::Event<void()> OnGameSaved;
  engine::Event<void()> OnUserDisconnected;
  engine::Event<void(bool success, const std::string& errorMessage)> OnRenewSessionnResult;
  engine::Event<void()> OnTimerWarningTriggered;
  engine::Event<void(int32_t playerId)> OnTimerStarted;

  // The room.
  virtual std::string GetCurrentRoomID() const { return {}; }
  virtual bool IsLocalPlayerTemporaryOrNormalMasterClient() const { return false; }
  virtual bool IsMasterClient(int32_t /*playerId*/) const { return false; }
  /// -1 outside of a room.
  virtual int32_t GetLocalPlayerInGameId() const { return -1; }
  /// Invalid where the room says nothing.
  virtual PlayerType GetPlayerTypeFromPlayerInGameid(int32_t /*playerId*/) const { return PlayerType::Invalid; }
  virtual bool IsPlayerWithGivenGameIdOnLine(int32_t /*playerId*/) const { return false; }
  virtual bool CanLocalPlayerMakeControllerMoveNow() const { return false; }
  virtual bool CanLocalPlayerMakeAIMove() const { return false; }
  virtual bool IsGameEnededInRoomProps() const { return false; }
  virtual void MarkCurrentRoomUnreadNotificationsAsRead() {}
  virtual void LeaveRoom(bool /*abandonRoom*/) {}
  /// Whether a new attempt has begun.
  virtual bool RenewSession(bool /*rejoinToRoom*/) { return false; }
  virtual std::optional<MultiplayerPlayerInfo> CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(
      int32_t /*playerId*/) const {
    return {};
  }

  // The room's own copy of the game.
  virtual GameModel* GetModelForCurrentRoom() const { return nullptr; }
  virtual void SetGameModel(std::unique_ptr<GameModel> model);
  virtual void SaveGameModelToServerIfAllowed() {}
  /// Whether both expect the same.
  virtual bool CompareGameModels(const GameModel& /*local*/) const { return true; }
  /// Makes the move in the room's game and tells the others. False where that failed.
  virtual bool SendPlayerTurnInfo(const MoveInfo& /*move*/) { return false; }
  virtual bool LocalPlayerCanMakeRemotePlayerMoves() const { return false; }
  virtual void SetLocalPlayerCanMakeRemotePlayerMoves(bool /*can*/) {}

  // Games against the clock.
  virtual bool IsLiveGame() const { return false; }
  virtual void ConvertPlayerToAIOrStartTimerIfNeeded() {}
};

}  // namespace game
