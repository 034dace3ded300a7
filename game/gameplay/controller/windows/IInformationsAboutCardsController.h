#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// Shows the player his own cards: those in his hand and those that he has played.
class IInformationsAboutCardsController : public ViewController {
public:
  /// The type that StandInFor creates for scenes without this window.
  using StandIn = IInformationsAboutCardsController;
};

}  // namespace game
