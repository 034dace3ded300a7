#pragma once

#include <string>

#include "game/windows/manager/ViewController.h"

namespace game {

/// A small question in the game, with a yes and a no.
class IPopupGameplayWindow : public ViewController {
public:
  engine::Event<void()> OnConfirmButtonClicked;
  engine::Event<void()> OnCancelButtonClicked;

  void Refresh(bool /*animating*/) override {}
  virtual void SetupTexts(const std::string& /*header*/, const std::string& /*message*/) {}
  virtual void SetupButtonsInteractability(bool /*confirm*/, bool /*cancel*/) {}
};

}  // namespace game
