#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// The window that tells that goods do not fit.
class INotEnoughSpaceViewController : public ViewController {
public:
  void Refresh(bool /*animating*/) override {}
};

}  // namespace game
