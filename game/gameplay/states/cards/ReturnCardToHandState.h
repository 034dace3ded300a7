#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state for a played Tribune, who returns the played cards to the hand. The player has nothing to decide;
/// the state only plays the animation.
class ReturnCardToHandState : public GameplayControllerState {
public:
  /// Starts the return of the cards. In team play, this is called again for the partner's cards.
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
