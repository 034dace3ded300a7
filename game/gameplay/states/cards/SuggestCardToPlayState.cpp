/*
 * Lets the current player pick a card in the suggestion window and submits it as a move. Entering
 * opens the window and listens for card clicks, which re-evaluate the Confirm button from the
 * window's selection. An accepted move leads to the next state; leaving closes the window and
 * returns selection to the cards.
 */
#include "game/gameplay/states/cards/SuggestCardToPlayState.h"

#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IZerevodSuggestionViewController.h"

namespace game {

IZerevodSuggestionViewController& SuggestCardToPlayState::window() const {
  return viewControllersManager().Get<IZerevodSuggestionViewController>();
}

void SuggestCardToPlayState::onEnter() {
  listen(window().OnCardClick, [this](Entity) {
    refreshBackAndConfirmButtonsInteractability();
    refreshConfirmButtonIconType();
  });
  window().RequestOpening();
  viewControllersManager().SwitchSelectableController().SelectWindow();
}

void SuggestCardToPlayState::onExit() {
  window().RequestClosing();
  viewControllersManager().SwitchSelectableController().SelectCards();
}

ButtonInteractableResult SuggestCardToPlayState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(static_cast<bool>(window().GetSelectedCard()));
}

ConfirmButtonType SuggestCardToPlayState::WhatIconTypeShouldConfirmButtonShow() {
  return window().GetSelectedCard() ? ConfirmButtonType::SuggestCard : ConfirmButtonType::SuggestCardHint;
}

ViewController* SuggestCardToPlayState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<IZerevodSuggestionViewController>();
}

void SuggestCardToPlayState::OnConfirmButtonClicked() {
  const Entity card = window().GetSelectedCard();
  // Without a selected card nothing is submitted. A move that the rules refuse also leaves this
  // state active.
  if (!card) return;
  if (makeMove(SuggestCardToPlayA{card}, gameModel().GetCurrentPlayerId()) == ActionStatus::OK) {
    decideNextState();
  }
}

}  // namespace game
