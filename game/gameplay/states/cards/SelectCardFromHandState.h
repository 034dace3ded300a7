#pragma once

#include <memory>

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

/// The input state for the first decision of each turn: the player plays a card from his hand. If the card has several
/// personalities or actions, he also chooses one of them here.
class SelectCardFromHandState : public PlayedCardState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  void listenToCardsAndMenu();
  ActionStatus onCardPlayed(Entity card);
  ActionStatus onActionChoosen(int32_t index);
  bool canCardBePlayed(Entity card);
  bool undoUntilSelectCardFromHandE();
  void askForCard();
  void showLastRound();
  void refreshButtons();
  void setupCards();
  PersonalityType personalitySource() const;

  int32_t player = -1;
  int32_t lastRefreshedPlayerId = -1;
  bool isLastRoundTold = false;
  /// Exists as long as this state. A message can stay open longer than the state; its callback checks by a weak pointer
  /// whether it may still use the state.
  std::shared_ptr<const bool> presence = std::make_shared<const bool>(true);
};

}  // namespace game
