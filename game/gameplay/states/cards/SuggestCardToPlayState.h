#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

class IZerevodSuggestionViewController;

/// The input state, in team play, in which the player suggests to his partner which card he should play.
class SuggestCardToPlayState : public GameplayControllerState {
public:
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  IZerevodSuggestionViewController& window() const;
};

}  // namespace game
