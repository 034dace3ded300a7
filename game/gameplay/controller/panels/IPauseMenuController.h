#pragma once

#include "engine/events/Event.h"

namespace game {

/// Does what the player chooses in the pause menu. The game itself is asked for these.
class IPauseMenuController {
public:
  using StandIn = IPauseMenuController;
  virtual ~IPauseMenuController() = default;

  engine::Event<void()> RequestReplay;
  engine::Event<void()> RequestExit;
};

}  // namespace game
