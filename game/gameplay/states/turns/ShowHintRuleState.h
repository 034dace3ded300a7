#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/RulePages.h"

namespace game {

/// Shows the page about a special rule of this game when the player first needs it. The rules expect all pages to be
/// read before the first move; the state answers that automatically, because most pages are of no use yet.
class ShowHintRuleState : public GameplayControllerState {
public:
  bool RefreshState() override;
  void OnConfirmButtonClicked() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::Confirm; }

protected:
  void onEnter() override { RefreshState(); }
  void onExit() override;

private:
  HintContent shown = HintContent::NoType;
};

}  // namespace game
