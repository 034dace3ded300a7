#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// A Tribune brings the played cards back into the hand. There is nothing to decide, but much to see.
class ReturnCardToHandState : public GameplayControllerState {
public:
  /// In team play, the partner's cards follow.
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
