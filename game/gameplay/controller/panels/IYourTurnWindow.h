#pragma once

#include "engine/events/Event.h"

namespace game {

/// The banner that tells a player that it is his turn. If several people share the device, the banner stays until the
/// player has taken over the device.
class IYourTurnWindow {
public:
  struct StandIn;
  virtual ~IYourTurnWindow() = default;

  engine::Event<void()> OnWindowClosed;
  /// Shows the banner to a player. Returns false without showing it if it was last shown to the same player.
  virtual bool Open(int playerId) = 0;
  /// Asks the people at a shared device to hand the device to this player. Does nothing if he already has the device.
  virtual void HandOver(int playerId) = 0;
  /// Forgets who has the shared device. The next player then has to take over the device, even if he had it last.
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
