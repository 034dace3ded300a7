#pragma once

#include "engine/events/Event.h"

namespace game {

/// The banner that tells a player that it is his turn.
class IYourTurnWindow {
public:
  struct StandIn;
  virtual ~IYourTurnWindow() = default;

  engine::Event<void()> OnWindowClosed;
  /// Shows the banner. Returns false if this player was the last one to see it.
  virtual bool Open(int playerId) = 0;
  /// Asks the players who share this device to hand it to this one. Does nothing if he has it already.
  virtual void HandOver(int playerId) = 0;
  /// Puts a shared device down: the next player has to take it, even if he had it last.
  virtual void PutDown() = 0;
  /// Whether the banner waits until the next player has taken over a shared device.
  virtual bool IsWaitingForNextPlayer() const = 0;
  virtual void ResetLastPlayer() = 0;
};

struct IYourTurnWindow::StandIn : IYourTurnWindow {
  bool Open(int) override { return false; }
  void HandOver(int) override {}
  void PutDown() override {}
  bool IsWaitingForNextPlayer() const override { return false; }
  void ResetLastPlayer() override {}
};

}  // namespace game
