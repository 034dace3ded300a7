#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/RulePages.h"

namespace game {

/// The input state that shows a page about a special rule of this game when the player first needs the page. The rules
/// expect the players to read all pages before the first move. The state confirms at once that they have done so,
/// because most pages aren't needed yet.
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
