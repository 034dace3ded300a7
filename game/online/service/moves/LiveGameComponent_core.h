#pragma once

#include <functional>
#include <optional>

#include "game/online/service/moves/TolvarineOnlineModelManager.h"

namespace game {

/// In a live game everybody stays. Whoever is away when it is his turn is awaited for three minutes; then the server
/// hands his seat to an AI player.
class LiveGameComponent_core {
public:
  static constexpr int64_t LeaveTimeLimit = 180'000;
  static constexpr int64_t WariningTime = 60'000;

  LiveGameComponent_core(online::RoomClient& client, TolvarineOnlineModelManager& models,
                         std::function<int64_t()> clock)
      : client(client), models(models), clock(std::move(clock)) {}

  bool IsLiveGame() const;
  /// To be called often.
  void UpdateTimerIfNeeded();
  /// Milliseconds until the seat goes to an AI player; none while nobody is awaited.
  std::optional<int64_t> RemainingTime() const;
  /// He is awaited, or would be now.
  bool IsAwaited(int32_t playerInGameId) const { return playerInGameId != -1 && awaitedPlayer() == playerInGameId; }

  engine::Event<void(int32_t playerInGameId)> OnTimerStarted;
  engine::Event<void()> OnTimerWarningTriggered;

private:
  /// Whose turn it is while he is away; -1 for nobody.
  int32_t awaitedPlayer() const;

  online::RoomClient& client;
  TolvarineOnlineModelManager& models;
  std::function<int64_t()> clock;
  int32_t timerOwnerId = -1;
  int64_t startedAt = 0;
  bool warningTriggered = false;
};

}  // namespace game
