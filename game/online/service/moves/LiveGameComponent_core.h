#pragma once

#include <functional>
#include <optional>

#include "game/online/service/moves/TolvarineOnlineModelManager.h"

namespace game {

/// In a live game everybody stays. A player who is away when it is his turn is awaited for some minutes; then the
/// server hands his seat to an AI player.
class LiveGameComponent_core {
public:
  static constexpr int64_t WariningTime = 60'000;

  /// The clock counts milliseconds since 1970, for older servers that don't tell their own date.
  LiveGameComponent_core(online::RoomClient& client, TolvarineOnlineModelManager& models,
                         std::function<int64_t()> clock)
      : client(client), models(models), clock(std::move(clock)) {}

  bool IsLiveGame() const;
  /// To be called often.
  void UpdateTimerIfNeeded();
  /// Milliseconds until the seat of the awaited player goes to an AI player, as the room says; none while nobody is
  /// awaited.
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
  /// The awaited player of whom OnTimerStarted has told last; -1 for nobody.
  int32_t toldPlayer = -1;
  bool warningTriggered = false;
};

}  // namespace game
