#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Answers.h"

namespace game {

/// The player moves colonists one after the other until his steps are spent or he confirms. The board shows the lines
/// that his colonists can reach, or only those of the selected colonist. The selection is stored in the board's canvas,
/// as the colonist's place. With a gamepad and in the tutorial, the player must select a colonist before a line, and
/// the colonist stays selected after his move.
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

  /// In the tutorial, nothing is selected or confirmed automatically.
  bool isTutorial() const { return gameModel().GameModeType() == GameModeType::Tutorial; }
  bool choosesColonistFirst() const;
  void showColonists();
  /// The places of all the player's colonists.
  std::vector<Entity> placesOfAll() const;
  /// One way for each line in reach, from the nearest colonist of the player; of two equally near ones, from the
  /// colonist that was moved last. The shortest ways come first.
  std::vector<Way> waysOfAll() const;
  Entity nearestColonistTo(Entity line) const;
  int32_t getMaxMoveRange() const;
  bool anyColonistWasMoved() const { return getMaxMoveRange() != getMovesLeft(); }
  void onSelectedCityChanged(Entity current);
  void resetSelectedColonistRequest();
  /// The lines in reach of the colonists at `start`, with the number of steps to each. If `chosen` is NoType, colonists
  /// of both kinds count.
  std::vector<std::pair<Entity, int32_t>> linesInReach(Entity start, ColonistType chosen) const;
  size_t showPathsRange(Entity start);
  void showAllPaths();
  ActionStatus moveColonist(const std::vector<Entity>& route, ColonistType colonistType);
  engine::Routine refreshAfterMove();
  void confirmSpentMovement();
  void decideNextStateIfNeeded();
  bool takeBackLastMove();

  /// Where colonists have been in this movement: the start of the first move, and the end of each move.
  std::vector<Entity> lastMoves;
  bool unnecessaryMove = false;
};

}  // namespace game
