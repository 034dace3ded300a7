#pragma once

#include <optional>
#include <vector>

#include "game/gameplay/controller/FishMarketVisit.h"
#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"

namespace game {

/// The input state for a visit to the fish market, which is a path of spots with counters. The player selects a spot
/// and one of its counters together; the rules expect two actions, one for each.
class FishMarketState : public GameplayControllerState {
public:
  bool RefreshState() override;

  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  ViewController* WhichViewControllerShouldBeActiveNow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override { endVisit(false); }

protected:
  void onEnter() override;
  void onExit() override;

private:
  IFishMarketWindow& window() const;
  void beginVisit();
  void endVisit(bool automatically);
  bool confirmEndsVisit() const;

  // The spot and the counter that the player has selected in the window.
  void readChoice();
  void onSelectionChanged();
  bool isAllowed() const { return judgement == FishMarketMessageType::CounterChoosen; }
  void visitChosenCounter();
  void chooseCounter(int32_t counter);
  bool givesAtOnce(int32_t counter) const;
  engine::Routine showFirstPlace();

  void showInStorehouse();
  int32_t coinsOfChoice() const;
  std::vector<StorehouseGoodStatus> goodsOfChoice() const;
  void showUsefulTiles();

  int32_t player = -1;
  std::optional<FishMarketVisit> visit;
  int32_t spot = -1;
  int32_t counter = -1;
  FishMarketMessageType judgement = FishMarketMessageType::Invalid;
};

}  // namespace game
