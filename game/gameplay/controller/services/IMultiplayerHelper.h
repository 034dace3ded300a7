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

/// The online service, as far as a running game needs it.
class IMultiplayerHelper {
public:
  struct StandIn;
  virtual ~IMultiplayerHelper() = default;

  engine::Event<void(int32_t playerId, const MoveInfo& move)> OnOtherPlayerMadeActions;
  engine::Event<void()> OnOtherPlayerLeft;
  engine::Event<void()> OnOtherPlayerJoined;
  engine::Event<void()> OnGameSaved;
  engine::Event<void()> OnUserDisconnected;
  engine::Event<void(bool success, const std::string& errorMessage)> OnRenewSessionnResult;
  engine::Event<void()> OnTimerWarningTriggered;
  engine::Event<void(int32_t playerId)> OnTimerStarted;

  // The room.
  virtual std::string GetCurrentRoomID() const = 0;
  virtual bool IsLocalPlayerTemporaryOrNormalMasterClient() const = 0;
  virtual bool IsMasterClient(int32_t playerId) const = 0;
  /// -1 outside of a room.
  virtual int32_t GetLocalPlayerInGameId() const = 0;
  /// Invalid where the room says nothing.
  virtual PlayerType GetPlayerTypeFromPlayerInGameid(int32_t playerId) const = 0;
  virtual bool IsPlayerWithGivenGameIdOnLine(int32_t playerId) const = 0;
  virtual bool CanLocalPlayerMakeControllerMoveNow() const = 0;
  virtual bool CanLocalPlayerMakeAIMove() const = 0;
  virtual bool IsGameEnededInRoomProps() const = 0;
  virtual void MarkCurrentRoomUnreadNotificationsAsRead() = 0;
  virtual void LeaveRoom(bool abandonRoom) = 0;
  /// Whether a new attempt has begun.
  virtual bool RenewSession(bool rejoinToRoom) = 0;
  virtual std::optional<MultiplayerPlayerInfo> CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(
      int32_t playerId) const = 0;

  // The room's own copy of the game.
  virtual GameModel* GetModelForCurrentRoom() const = 0;
  virtual void SetGameModel(std::unique_ptr<GameModel> model) = 0;
  virtual void SaveGameModelToServerIfAllowed() = 0;
  /// Whether both expect the same.
  virtual bool CompareGameModels(const GameModel& local) const = 0;
  /// Makes the move in the room's game and tells the others. False where that failed.
  virtual bool SendPlayerTurnInfo(const MoveInfo& move) = 0;
  virtual bool LocalPlayerCanMakeRemotePlayerMoves() const = 0;
  virtual void SetLocalPlayerCanMakeRemotePlayerMoves(bool can) = 0;

  // Games against the clock.
  virtual bool IsLiveGame() const = 0;
  virtual void ConvertPlayerToAIOrStartTimerIfNeeded() = 0;
};

/// Nobody is connected.
struct IMultiplayerHelper::StandIn : IMultiplayerHelper {
  std::string GetCurrentRoomID() const override { return {}; }
  bool IsLocalPlayerTemporaryOrNormalMasterClient() const override { return false; }
  bool IsMasterClient(int32_t) const override { return false; }
  int32_t GetLocalPlayerInGameId() const override { return -1; }
  PlayerType GetPlayerTypeFromPlayerInGameid(int32_t) const override { return PlayerType::Invalid; }
  bool IsPlayerWithGivenGameIdOnLine(int32_t) const override { return false; }
  bool CanLocalPlayerMakeControllerMoveNow() const override { return false; }
  bool CanLocalPlayerMakeAIMove() const override { return false; }
  bool IsGameEnededInRoomProps() const override { return false; }
  void MarkCurrentRoomUnreadNotificationsAsRead() override {}
  void LeaveRoom(bool) override {}
  bool RenewSession(bool) override { return false; }
  std::optional<MultiplayerPlayerInfo> CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(int32_t) const override {
    return {};
  }
  GameModel* GetModelForCurrentRoom() const override { return nullptr; }
  void SetGameModel(std::unique_ptr<GameModel>) override;
  void SaveGameModelToServerIfAllowed() override {}
  bool CompareGameModels(const GameModel&) const override { return true; }
  bool SendPlayerTurnInfo(const MoveInfo&) override { return false; }
  bool LocalPlayerCanMakeRemotePlayerMoves() const override { return false; }
  void SetLocalPlayerCanMakeRemotePlayerMoves(bool) override {}
  bool IsLiveGame() const override { return false; }
  void ConvertPlayerToAIOrStartTimerIfNeeded() override {}
};

}  // namespace game
