#pragma once

#include "game/gameplay/states/cards/PlayedCardState.h"

namespace game {

class IDiplomatCardSelectionController;

/// The input state for a played Diplomat: the player copies the last card of another player, or a card of the bank.
class PlayOtherPlayerDiscardedCardState : public PlayedCardState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override { return PlayedCardState::Undo() || undoPlayedCard(); }

protected:
  void onEnter() override;
  void onExit() override;

private:
  IDiplomatCardSelectionController& window() const;

  /// The expected action (the decision that the rules ask for) whose cards the window shows.
  Entity shownExpected;
};

}  // namespace game
