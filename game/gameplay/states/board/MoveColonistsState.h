#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/rules/model/Answers.h"

namespace game {

/// The input state in which the player moves his colonists one after the other, until he confirms. He selects a
/// colonist, and the board shows the lines that this colonist can reach. After a move, the colonist stays selected.
/// BoardCanvas stores the place of the selected colonist.
class MoveColonistsState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;
  UnconfirmedChoice GetChoice() override { return {.Things = {selectedPlace()}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void onEnter() override;
  void onExit() override;

  virtual void refreshHint();
  virtual void onSelectedPathChanged(Entity current, Entity previous, bool onColonist);
  virtual int32_t getMovesLeft() const;
  virtual void refreshCitiesAndPathsAvailability();
  /// Clears the selection after a click beside the colonists, or a second click on the selected one.
  virtual void resetSelectedColonistRequest();

  /// The place of the selected colonist; null if none is selected.
  Entity selectedPlace() const;
  void resetSelection();

  int32_t currentPlayerId = -1;

private:
  int32_t getMaxMoveRange() const;
  bool anyColonistWasMoved() const { return getMaxMoveRange() != getMovesLeft(); }
  void showReach();
  /// Shows the lines that the colonists at `start` can reach. Returns their number.
  size_t showPathsRange(Entity start);
  ActionStatus moveColonist(const std::vector<Entity>& route, ColonistType colonistType);
  engine::Routine refreshAfterMove();
  void decideNextStateIfNeeded();
  bool takeBackLastMove();
  void takeBackBeginning();
  bool undoCardWithoutMove();

  /// The places where colonists have been during this movement: the start of the first move, and the end of each move.
  std::vector<Entity> lastMoves;
  bool unnecessaryMove = false;
  /// Whether the player has cleared the selection since the last move, by a click beside his colonists.
  bool colonistRecentlyChecked = false;
};

}  // namespace game
