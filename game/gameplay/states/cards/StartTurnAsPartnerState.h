#pragma once

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

/// The input state, in team play, for a player whose partner has played a card. He sees the card first, and then uses
/// it himself.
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
  /// A text about the card that the partner has played, and about what the player can do now. `isCopied` is true if the
  /// partner has copied the card by a Diplomat.
  std::string describe(const std::vector<PersonalityType>& card, bool isCopied) const;
  std::vector<PersonalityType> copiedCard() const;
  PersonalityType suggestion() const;
  std::string partnersName() const;

  int32_t player = -1;
  int32_t partner = -1;
};

}  // namespace game
