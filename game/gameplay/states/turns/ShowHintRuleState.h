#pragma once

#include <set>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/RulePages.h"

namespace game {

/// The input state in which the player reads about the special rules of this game before the first move, one page after
/// the other.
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
  /// The page that the player has to read next. NoType if he has read all of them.
  HintContent nextPage() const;
  void finish(bool automatic);

  std::set<HintContent> readPages;
  /// The page in the window.
  HintContent shown = HintContent::NoType;
};

}  // namespace game
