#pragma once

#include "engine/events/Event.h"

namespace game {

/// Handles choices in the pause menu. These events are requests to the running game.
class IPauseMenuController {
public:
  /// The type that StandInFor creates for scenes without this menu.
  using StandIn = IPauseMenuController;
  virtual ~IPauseMenuController() = default;

  engine::Event<void()> RequestReplay;
  engine::Event<void()> RequestExit;
};

}  // namespace game
