#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state in which the player chooses a harbour for a ship that has waited at sea. The harbour must have a
/// house of the player. If there is only one such harbour, the ship lands there automatically.
class MoveColonistToHarborCityState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override;
  UnconfirmedChoice GetChoice() override { return {.Things = {selectedCity}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool onSelectedCityChanged(Entity city);
  void land(Entity city, bool automatic);

  int32_t player = -1;
  std::vector<Entity> legalCities;
  Entity selectedCity;
};

}  // namespace game
