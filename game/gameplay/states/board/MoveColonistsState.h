#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Answers.h"

namespace game {

/// The input state in which the player moves his colonists one after the other, until all steps are spent or he
/// confirms. The board shows the lines that his colonists can reach, or only those that the selected colonist can
/// reach. BoardCanvas stores the place of the selected colonist. With a gamepad and in the tutorial, the player must
/// select a colonist before a line, and the colonist stays selected after his move.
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

  /// The place of the selected colonist; null if none is selected.
  Entity selectedPlace() const;
  void resetSelection();

  int32_t currentPlayerId = -1;

private:
  struct Way {
    Entity Start, Line;
    int32_t Steps;
  };

  /// Whether this is the tutorial, in which nothing is selected or confirmed automatically.
  bool isTutorial() const { return gameModel().GameModeType() == GameModeType::Tutorial; }
  bool choosesColonistFirst() const;
  /// The places where the player has colonists.
  std::vector<Entity> placesOfAll() const;
  /// For each line that the player's colonists can reach, the way of the colonist who is nearest to the line. If two
  /// colonists are equally near, the one who was moved last is taken. The shortest ways come first.
  std::vector<Way> waysOfAll() const;
  Entity nearestColonistTo(Entity line) const;
  int32_t getMaxMoveRange() const;
  bool anyColonistWasMoved() const { return getMaxMoveRange() != getMovesLeft(); }
  void onSelectedCityChanged(Entity current);
  void resetSelectedColonistRequest();
  /// The lines that the colonists at `start` can reach, with the number of steps to each. `chosen` is the kind of
  /// colonist; with NoType, both kinds are included.
  std::vector<std::pair<Entity, int32_t>> linesInReach(Entity start, ColonistType chosen) const;
  size_t showPathsRange(Entity start);
  void showAllPaths();
  ActionStatus moveColonist(const std::vector<Entity>& route, ColonistType colonistType);
  engine::Routine refreshAfterMove();
  void confirmSpentMovement();
  void decideNextStateIfNeeded();
  bool takeBackLastMove();

  /// The places where colonists have been during this movement: the start of the first move, and the end of each move.
  std::vector<Entity> lastMoves;
  bool unnecessaryMove = false;
};

}  // namespace game
