#pragma once

#include <string>

#include "game/windows/manager/ViewController.h"

namespace game {

/// A small window that asks the player a question, with one button for yes and one for no.
class IPopupGameplayWindow : public ViewController {
public:
  struct StandIn;

  engine::Event<void()> OnConfirmButtonClicked;
  engine::Event<void()> OnCancelButtonClicked;

  virtual void SetupTexts(const std::string& header, const std::string& message) = 0;
  virtual void SetupButtonsInteractability(bool confirm, bool cancel) = 0;
};

struct IPopupGameplayWindow::StandIn : IPopupGameplayWindow {
  void SetupTexts(const std::string&, const std::string&) override {}
  void SetupButtonsInteractability(bool, bool) override {}
};

}  // namespace game
