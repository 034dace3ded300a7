#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

struct CostData;

/// The input state in which the player builds houses. He selects several cities, and then builds in all of them at
/// once. Until then, his storehouse shows a preview of the payment.
class BuildState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;
  UnconfirmedChoice GetChoice() override { return {.Things = selectedCities}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  engine::Routine showAvailableCities();
  bool isBuildingExpected() const;
  void prepare();

  // Selecting cities.
  bool onCityClicked(Entity city);
  bool toggle(Entity city);
  std::string whyNot(Entity city) const;
  bool isChosen(Entity city) const;
  bool isOffered(Entity city) const;
  bool needsOthersColonist(Entity city) const;
  bool isAllowed(Entity city) const;
  bool isAvailable(Entity city) const;
  std::vector<Entity> findAvailableCities() const;
  bool hasReachedLimit() const;
  bool buildsOne() const;
  /// The forum tile that prevents the player from selecting this city too: it allows only one city of this kind. NoType
  /// if there is none.
  ForumTileType usedUpTileFor(Entity city) const;

  // Updates of the screen.
  void refreshCities();
  void refreshCosts(const CostData& held);
  void refreshStorehouse(const CostData& held);
  void refreshHint();
  void removeTemporaryHouses();
  std::string houseIcon() const;

  int32_t playerId = -1;
  /// The expected action (the decision that the rules ask for) for which the player selects cities. Two such actions
  /// can follow each other: one for a free house, and one for the houses of an Architect.
  Entity building;
  std::vector<Entity> selectedCities;
  std::vector<Entity> availableCities;
};

}  // namespace game
