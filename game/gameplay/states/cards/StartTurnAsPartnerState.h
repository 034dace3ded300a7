#pragma once

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

/// In team play, the player does what his partner's card lets him do. He sees the card first.
class StartTurnAsPartnerState : public PlayedCardState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override { startTurn(); }

protected:
  void onEnter() override;
  void onExit() override;

private:
  void startTurn();
  void showLastRound() const;
  /// The text about the card that the partner has played, and what the player can do now. `isCopied` is true for a card
  /// that the partner has copied by a Diplomat.
  std::string describe(const std::vector<PersonalityType>& card, bool isCopied) const;
  std::vector<PersonalityType> copiedCard() const;
  PersonalityType suggestion() const;
  std::string tellOfRefusal(const std::vector<PersonalityType>& played) const;
  std::string partnersName() const;

  int32_t player = -1;
  int32_t partner = -1;
};

}  // namespace game
