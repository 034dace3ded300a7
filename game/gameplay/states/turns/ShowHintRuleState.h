#pragma once

#include <set>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

enum class HintContent : int32_t;

/// Before the first move the player reads what is special in this game, one page after the other. Pages that he does
/// not want to see again stay away.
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
  /// In the order of their pages.
  std::vector<HintContent> unread() const;
  void finish(bool automatic);

  std::set<HintContent> seen;
};

}  // namespace game
