#pragma once

#include "game/windows/manager/ViewController.h"

// The windows at the end of a game, in the order in which they follow each other.

namespace game {

class IFinalSaleGoodsController : public ViewController {
public:
  using StandIn = IFinalSaleGoodsController;
};

class IFinalScreenViewController : public ViewController {
public:
  using StandIn = IFinalScreenViewController;

  engine::Event<void()> OnFinalScreenClicked;
  /// With a gamepad.
  engine::Event<void()> OnConfirmClicked;
};

class IFinalScoringController : public ViewController {
public:
  using StandIn = IFinalScoringController;
};

}  // namespace game
