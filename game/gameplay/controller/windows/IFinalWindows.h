#pragma once

#include "game/windows/manager/ViewController.h"

// The windows at the end of a game, in the order in which they follow each other.

namespace game {

class IFinalSaleGoodsController : public ViewController {
public:
  void Refresh(bool /*animating*/) override {}
};

class IFinalScreenViewController : public ViewController {
public:
  engine::Event<void()> OnFinalScreenClicked;
  /// With a gamepad.
  engine::Event<void()> OnConfirmClicked;

  void Refresh(bool /*animating*/) override {}
};

class IFinalScoringController : public ViewController {
public:
  void Refresh(bool /*animating*/) override {}
};

}  // namespace game
