#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// A Tribune returns the played cards to the hand. The player decides nothing; the state only plays the animation.
class ReturnCardToHandState : public GameplayControllerState {
public:
  /// Starts returning the cards. In team play, this happens again for the partner's cards.
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }

protected:
  void onEnter() override;
  void onExit() override;

private:
  engine::Routine returnCards();

  bool isReturning = false;
};

}  // namespace game
