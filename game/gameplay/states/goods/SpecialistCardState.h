#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state for a played specialist, who lets all cities of one kind produce. The player only has to confirm if
/// none of his cities produces, so that he sees that the card brings nothing.
class SpecialistCardState : public GameplayControllerState {
public:
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::EndTurn; }
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
};

}  // namespace game
