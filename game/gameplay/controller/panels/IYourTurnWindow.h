#pragma once

#include "engine/events/Event.h"

namespace game {

/// The banner that tells a player that it is his turn. If several people share the device, it waits until the player
/// has taken it.
class IYourTurnWindow {
public:
  struct StandIn;
  virtual ~IYourTurnWindow() = default;

  engine::Event<void()> OnWindowClosed;
  /// Shows the banner to a player. Returns false without showing it if it was last shown to the same player.
  virtual bool Open(int playerId) = 0;
  /// For a shared device: asks the people to hand it to this player. Does nothing if he already has it.
  virtual void HandOver(int playerId) = 0;
  /// For a shared device: forgets who has it. The next player has to take it, even if he had it last.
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
