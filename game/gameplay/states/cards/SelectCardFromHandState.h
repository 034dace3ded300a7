#pragma once

#include <memory>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The decision that each turn begins with: the player plays a card from his hand. It also asks what he plays the card
/// for, until the card's own actions follow.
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
  /// On whose card keyboard or gamepad stands. The hint speaks of it.
  PersonalityType reached = PersonalityType::NoType;
  /// Tells a message that is still open whether the state is.
  std::shared_ptr<const bool> presence = std::make_shared<const bool>(true);
};

}  // namespace game
