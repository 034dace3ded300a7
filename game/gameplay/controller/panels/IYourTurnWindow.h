#pragma once

#include "engine/events/Event.h"

namespace game {

/// The banner that tells a player that it is his turn.
class IYourTurnWindow {
public:
  virtual ~IYourTurnWindow() = default;

  engine::Event<void()> OnWindowClosed;
  /// False where this player was the last one who was told.
  virtual bool Open(int /*playerId*/) { return false; }
  /// The device is on its way to him.
  virtual bool IsWaitingForNextPlayer() const { return false; }
  virtual void ResetLastPlayer() {}
};

}  // namespace game
