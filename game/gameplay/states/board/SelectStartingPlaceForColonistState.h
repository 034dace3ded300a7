#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// In team play: the second member of a team chooses the city where his colonists begin. Several of them may sit at
/// this device and answer one after the other.
class SelectStartingPlaceForColonistState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(hasChoice()); }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool hasChoice() const { return selectedCity && !isAnimating; }
  bool onCityClicked(Entity city);
  /// Selects a city. Null cancels the selection.
  void select(Entity city);
  engine::Routine placeColonists();

  int32_t localPlayerId = -1;
  std::vector<Entity> legalCities;
  Entity selectedCity;
  bool isAnimating = false;
};

}  // namespace game
