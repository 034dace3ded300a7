#pragma once

#include <memory>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The first decision of each turn: the player plays a card from his hand. If the card has several personalities or
/// actions, he also chooses one of them here.
class SelectCardFromHandState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool AsksWhatCardIsPlayedFor() const override { return true; }
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  void showHintOnCards();
  bool isFirstTurn() const;
  std::string hintOnCards() const;
  void listenToHand();
  ActionStatus onCardPlayed(Entity card);
  ActionStatus onActionChoosen(int32_t index);
  std::string whyUseless(Entity card) const;
  bool canCardBePlayed(Entity card);
  bool undoUntilSelectCardFromHandE();
  bool isLastTurn() const;
  void showLastRound();
  void refreshButtons();
  void setupCards();
  PersonalityType personalitySource() const;

  int32_t player = -1;
  int32_t lastRefreshedPlayerId = -1;
  std::vector<PersonalityType> usefulCards;
  /// The personality of the card that is selected with the keyboard or the gamepad. The hint is about this card.
  PersonalityType reached = PersonalityType::NoType;
  /// Expires together with this state. A message can stay open longer, and its callback checks this before it uses the
  /// state.
  std::shared_ptr<const bool> presence = std::make_shared<const bool>(true);
};

}  // namespace game
