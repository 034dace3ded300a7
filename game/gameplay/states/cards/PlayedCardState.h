#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The base of input states for a card that was just played, and that still needs choices of the player.
class PlayedCardState : public GameplayControllerState {
public:
  bool AsksWhatCardIsPlayedFor() const override { return true; }
  /// Always returns FALSE. The rules would let the player skip the choice of an action, but he can undo the card
  /// instead.
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::ChooseAction; }
  std::string WhatTooltipTextShouldConfirmButtonShow() override;

protected:
  /// Subscribes to the menu of the hand, and makes a move when the player chooses a personality or an action there.
  void listenToHand();
  /// Plays the card as this personality. A Magister repeats the player's last card at once, so that his own card offers
  /// what that one can do.
  ActionStatus choosePersonality(PersonalityType personality, const AnswerMarks& marks = {});
  /// Plays the card as its personality, if there is only one.
  void chooseOnlyPersonality();
  /// Repeats the player's last card. Returns false if there is none, or if it is a Magister, who would repeat himself.
  bool repeatLastCard();
  /// Opens the menu of the hand, in which the player chooses what the card does. Choices with only one possibility are
  /// made automatically; if nothing is left to choose, the next decision follows.
  void chooseWhatFor();
};

}  // namespace game
