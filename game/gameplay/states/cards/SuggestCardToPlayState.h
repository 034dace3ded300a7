#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

class IZerevodSuggestionViewController;

/// In team play, the player suggests one of his partner's cards to him.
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
