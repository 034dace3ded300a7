#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

/// The input state, in team play, in which the second member of each team chooses the city where his colonists start.
/// If several of these players share the device, they choose one after the other.
class SelectStartingPlaceForColonistState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ToButtonResult(hasChoice()); }
  ButtonInteractableResult ShouldBackButtonBeInteractable() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override;
  UnconfirmedChoice GetChoice() override { return {.Things = {selectedCity}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  bool hasChoice() const { return selectedCity && !isAnimating; }
  bool onCityClicked(Entity city);
  /// Selects a city. Null ends the selection.
  void select(Entity city);
  engine::Routine placeColonists();

  int32_t localPlayerId = -1;
  std::vector<Entity> legalCities;
  Entity selectedCity;
  bool isAnimating = false;
};

}  // namespace game
