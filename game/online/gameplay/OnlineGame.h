#pragma once

#include "engine/scene/Component.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/online/service/OnlineService.h"
#include "game/shell/loading/IOnlineGameLoader.h"

namespace game {

/// Online play as scenes see it: the one that loads a room's game, and the one in which it is played. It outlives them.
class OnlineGame : public engine::Component, public IMultiplayerHelper, public IOnlineGameLoader {
public:
  /// Whoever owns it keeps the last one until the next frame.
  void SetService(OnlineService& online);

  // IMultiplayerHelper
  std::string GetCurrentRoomID() const override;
  bool IsLocalPlayerTemporaryOrNormalMasterClient() const override;
  int32_t GetLocalPlayerInGameId() const override;
  PlayerType GetPlayerTypeFromPlayerInGameid(int32_t playerId) const override;
  bool IsPlayerWithGivenGameIdOnLine(int32_t playerId) const override;
  bool IsGameEnededInRoomProps() const override;
  int64_t MoveUntil() const override;
  void MarkCurrentRoomUnreadNotificationsAsRead() override;
  void LeaveRoom() override;
  bool RenewSession(bool rejoinToRoom) override;
  std::string WhyDisconnected() const override { return service->Account.WhyDisconnected(); }
  std::optional<Seat> CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(int32_t playerId) const override;
  bool CompareGameModels(const ReadableGame& local) const override;
  bool SendPlayerTurnInfo(const MoveInfo& move) override;
  bool LocalPlayerCanMakeRemotePlayerMoves() const override { return canMakeRemotePlayerMoves; }
  void SetLocalPlayerCanMakeRemotePlayerMoves(bool can) override { canMakeRemotePlayerMoves = can; }
  bool IsLiveGame() const override;

  // IOnlineGameLoader
  bool IsConnected() const override;
  bool IsConnectedAndInRoom() const override;
  void SetBackgroundService(bool on) override { isServing = !on; }
  std::unique_ptr<GameModelBase_core> LoadGameModelFromServer() override;
  void RequestStartSystemLoops() override {}
  void RequestStopSystemLoops() override {}

protected:
  /// Hands over what has arrived. While a scene loads it waits until that has started, which it does before this.
  void OnUpdate() override;

private:
  const Seat* findSeat(int32_t playerId) const;

  /// As they are while nothing arrives: the game asks for them again and again. After a room, they are still its own.
  std::vector<Seat> seats;

  OnlineService* service = nullptr;
  std::vector<engine::Subscription> subscriptions;
  bool canMakeRemotePlayerMoves = false;
  bool wasMaster = false;
  /// Not while a scene loads: it doesn't listen yet.
  bool isServing = true;
};

}  // namespace game
