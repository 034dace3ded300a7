#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// A specialist lets all cities of one kind produce. The player only has to confirm where he gains nothing.
class SpecialistCardState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override { return ConfirmButtonType::EndTurn; }
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override { RefreshState(); }

private:
  void produce();
};

}  // namespace game
