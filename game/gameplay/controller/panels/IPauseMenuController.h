#pragma once

#include "engine/events/Event.h"

namespace game {

/// The pause menu, as the running game sees it. The events are requests of the player that the game has to carry out.
class IPauseMenuController {
public:
  /// The type that StandInFor creates for scenes without this menu.
  using StandIn = IPauseMenuController;
  virtual ~IPauseMenuController() = default;

  engine::Event<void()> RequestReplay;
  engine::Event<void()> RequestExit;
};

}  // namespace game
