#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// Tells the viewing player of his own cards, in his hand and played.
class IInformationsAboutCardsController : public ViewController {
public:
  using StandIn = IInformationsAboutCardsController;
};

}  // namespace game
