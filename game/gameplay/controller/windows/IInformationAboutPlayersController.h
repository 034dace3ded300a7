#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// Shows the cards, tiles and points of all players.
class IInformationAboutPlayersController : public ViewController {
public:
  /// The type that StandInFor creates for scenes without this window.
  using StandIn = IInformationAboutPlayersController;
};

}  // namespace game
