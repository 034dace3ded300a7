#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Answers.h"

namespace game {

/// The player moves colonists one after the other until his steps are spent or he confirms.
///
/// The lines in reach of all his colonists are shown, or those of one whom he selects. The board keeps which one that
/// is by his place; where one has to be selected, that is after a move the place where he has arrived.
class MoveColonistsState : public GameplayControllerState {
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

  virtual void refreshHint();
  virtual void onSelectedPathChanged(Entity current, Entity previous, bool onColonist);
  virtual int32_t getMovesLeft() const;
  virtual void refreshCitiesAndPathsAvailability();

  /// The place of the selected colonist.
  Entity selectedPlace() const;
  void resetSelection();

  int32_t currentPlayerId = -1;

private:
  struct Way {
    Entity Start, Line;
    int32_t Steps;
  };

  /// There, everything is done step by step.
  bool isTutorial() const { return gameModel().GameModeType() == GameModeType::Tutorial; }
  bool choosesColonistFirst() const;
  void showColonists();
  /// Where the player's colonists stand.
  std::vector<Entity> placesOfAll() const;
  /// To each line in reach from the nearest of them, the shortest ways first. Of two, from the one who was moved last.
  std::vector<Way> waysOfAll() const;
  Entity nearestColonistTo(Entity line) const;
  int32_t getMaxMoveRange() const;
  bool anyColonistWasMoved() const { return getMaxMoveRange() != getMovesLeft(); }
  void onSelectedCityChanged(Entity current);
  void resetSelectedColonistRequest();
  /// With the steps to each. For both kinds of colonist where none is chosen.
  std::vector<std::pair<Entity, int32_t>> linesInReach(Entity start, ColonistType chosen) const;
  size_t showPathsRange(Entity start);
  void showAllPaths();
  ActionStatus moveColonist(const std::vector<Entity>& route, ColonistType colonistType);
  engine::Routine refreshAfterMove();
  void confirmSpentMovement();
  void decideNextStateIfNeeded();
  bool takeBackLastMove();

  /// Where colonists have been in this movement: the first start, and every end.
  std::vector<Entity> lastMoves;
  bool unnecessaryMove = false;
};

}  // namespace game
