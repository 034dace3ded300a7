#pragma once

#include "game/windows/manager/ViewController.h"

// The windows that follow one another at the end of a game.

namespace game {

class IFinalSaleGoodsController : public ViewController {
public:
  /// The type that StandInFor creates for scenes without this window.
  using StandIn = IFinalSaleGoodsController;
};

class IFinalScreenViewController : public ViewController {
public:
  /// The type that StandInFor creates for scenes without this window.
  using StandIn = IFinalScreenViewController;

  engine::Event<void()> OnFinalScreenClicked;
  /// Raised instead of OnFinalScreenClicked if the player uses a gamepad.
  engine::Event<void()> OnConfirmClicked;
};

class IFinalScoringController : public ViewController {
public:
  /// The type that StandInFor creates for scenes without this window.
  using StandIn = IFinalScoringController;
};

}  // namespace game
