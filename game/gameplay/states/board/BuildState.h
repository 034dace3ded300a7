#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

namespace game {

struct CostData;

/// The player chooses cities for his houses. The rules say which cities are left and what the chosen ones cost; his
/// storehouse shows the payment in advance.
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
  bool isFurther(Entity city) const;
  bool isAvailable(Entity city) const;
  std::vector<Entity> findAvailableCities() const;
  bool isFull() const;
  bool isComplete() const;
  bool canSkip() const;
  bool canOnlySkip() const;
  /// The tile that allows one city of this kind, where another one is chosen already.
  ForumTileType usedUpFor(Entity city) const;
  CostData total(const std::vector<Entity>& cities) const;

  // What the player sees of it.
  void refreshCities();
  void refreshCosts(const CostData& held);
  void refreshStorehouse(const CostData& held);
  /// Why no city can be chosen from the beginning.
  std::string_view reasonForNothing() const;
  void refreshHint();
  void removeTemporaryHouses();
  std::string houseIcon() const;
  void tellThatLastHouseStands();

  int32_t playerId = -1;
  /// The action that the choice belongs to. A free house and those of an Architect may follow each other.
  Entity building;
  std::vector<Entity> selectedCities;
  std::vector<Entity> availableCities;
  /// Why the last click chose nothing.
  std::string_view warning;
  ForumTileType usedUpTile = ForumTileType::NoType;
};

}  // namespace game
