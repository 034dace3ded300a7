#pragma once

#include <vector>

#include "game/gameplay/states/board/MoveColonistsState.h"
#include "game/rules/model/CityType.h"

namespace game {

/// The input state in which the player's ships enter the trading posts that they have reached. The player only has to
/// choose a ship if several ships wait for the same post.
class MoveColonistsToTradingPostState : public MoveColonistsState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override { return ButtonInteractableResult::FALSE; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  bool Undo() override;
  UnconfirmedChoice GetChoice() override { return {.Things = {selectedLine}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void onEnter() override;
  void onExit() override;
  void refreshHint() override;
  void onSelectedPathChanged(Entity current, Entity previous, bool onColonist) override;
  int32_t getMovesLeft() const override { return 1; }
  void refreshCitiesAndPathsAvailability() override;
  void resetSelectedColonistRequest() override;

private:
  void sortLines();
  Entity postOf(Entity line) const;
  ActionStatus enterPosts(const std::vector<Entity>& lines);
  engine::Routine postMoveAction(std::vector<TradingPostType> posts);

  /// Lines with a waiting ship, if another ship on another line waits for the same trading post.
  std::vector<Entity> duplicateLines;
  std::vector<Entity> nonDuplicateLines;
  Entity selectedLine;
  bool popupActive = false;
};

}  // namespace game
