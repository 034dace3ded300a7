#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

struct CostData;

/// The player selects cities for his houses, and builds them all at once. Until then, his storehouse shows a preview of
/// the payment.
class BuildState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  engine::Routine showAvailableCities();
  bool isBuildingExpected() const;
  void prepare();
  void takeBackLastHouse();

  // The choice.
  bool onCityClicked(Entity city);
  bool choose(Entity city);
  bool isChosen(Entity city) const;
  bool isOffered(Entity city) const;
  bool needsOthersColonist(Entity city) const;
  bool isAvailable(Entity city) const;
  std::vector<Entity> findAvailableCities() const;
  bool hasReachedLimit() const;
  bool isNothingLeftToSelect() const;
  bool canSkip() const;
  bool canOnlySkip() const;
  /// The forum tile that allows only one city of this kind, if such a city is already selected. Otherwise NoType.
  ForumTileType usedUpFor(Entity city) const;
  CostData total(const std::vector<Entity>& cities) const;

  // Updates of the screen.
  void refreshCities();
  void refreshCosts(const CostData& held);
  void refreshStorehouse(const CostData& held);
  /// The text key of the reason why no city can be selected at all.
  std::string_view reasonForNothing() const;
  void refreshHint();
  void removeTemporaryHouses();
  std::string houseIcon() const;

  int32_t playerId = -1;
  /// The expected action for which the player selects cities. Two of them can follow each other: a free house, and the
  /// houses of an Architect.
  Entity building;
  std::vector<Entity> selectedCities;
  std::vector<Entity> availableCities;
  /// The text key of the reason why the last click selected no city. Empty if there is none.
  std::string_view warning;
  ForumTileType usedUpTile = ForumTileType::NoType;
};

}  // namespace game
