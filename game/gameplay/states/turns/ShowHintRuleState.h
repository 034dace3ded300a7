#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/RulePages.h"

namespace game {

/// What is special in this game has a page, which the player reads when he first needs it. The game asks for all
/// of them before its first move, when most are of no use yet.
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
