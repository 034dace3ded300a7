#pragma once

#include "engine/events/Event.h"

namespace game {

/// The banner that tells a player that it is his turn.
class IYourTurnWindow {
public:
  struct StandIn;
  virtual ~IYourTurnWindow() = default;

  engine::Event<void()> OnWindowClosed;
  /// False where this player was the last one who was told.
  virtual bool Open(int playerId) = 0;
  /// The device is on its way to him.
  virtual bool IsWaitingForNextPlayer() const = 0;
  virtual void ResetLastPlayer() = 0;
};

struct IYourTurnWindow::StandIn : IYourTurnWindow {
  bool Open(int) override { return false; }
  bool IsWaitingForNextPlayer() const override { return false; }
  void ResetLastPlayer() override {}
};

}  // namespace game
