#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state for a played specialist, who lets all cities of one kind produce. The player only has to confirm if
/// he gains nothing, or if there isn't enough space for all goods.
class SpecialistCardState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override {
    return losesGoods ? ConfirmButtonType::GainGoods : ConfirmButtonType::EndTurn;
  }
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override { RefreshState(); }
  void onExit() override;

private:
  void warnOf(const std::string& text);
  void produce();

  bool losesGoods = false;
};

}  // namespace game
