#pragma once

#include "engine/events/Event.h"

namespace game {

/// The banner that tells a player that it is his turn, and disappears by itself. Where several people share the device
/// and must not see each other's cards, a cover stays instead until the next player has taken the device.
class IYourTurnWindow {
public:
  struct StandIn;
  virtual ~IYourTurnWindow() = default;

  engine::Event<void()> OnWindowClosed;
  /// Shows the banner to a player. Returns false without showing it if it was last shown to the same player.
  virtual bool Open(int playerId) = 0;
  /// Whether the cards are covered until the next player has taken over a shared device.
  virtual bool IsWaitingForNextPlayer() const = 0;
  virtual void ResetLastPlayer() = 0;
};

struct IYourTurnWindow::StandIn : IYourTurnWindow {
  bool Open(int) override { return false; }
  bool IsWaitingForNextPlayer() const override { return false; }
  void ResetLastPlayer() override {}
};

}  // namespace game
