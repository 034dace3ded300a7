#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/states/board/RecruitingPreview.h"

namespace game {

/// The input state in which the player buys colonists, by a click on a city for each. He can also take the good of a
/// Roman castle here.
class BuyColonistState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override;
  ButtonInteractableResult ShouldBackButtonBeInteractable() override { return ButtonInteractableResult::TRUE; }
  ButtonInteractableResult ShouldSkipButtonBeVisible() override;
  ConfirmButtonType WhatIconTypeShouldConfirmButtonShow() override;
  void OnConfirmButtonClicked() override;
  void OnSkipButtonClicked() override;
  bool Undo() override;
  void HardUndoUntilBegineOfState() override;
  UnconfirmedChoice GetChoice() override { return {.Things = {selectedRomanCastle}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void onEnter() override;
  void onExit() override;

private:
  enum class BuyColonistInternalState { BUY, CONFIRM, CANT_AFFORD };

  template <typename Tag>
  bool isMarked() const {
    return gameModel().HasComponent<Tag>(gameModel().GetExpected(player));
  }
  PersonalityType source() const;
  /// The colonists that the player has already bought with the current card or forum tile.
  std::vector<BuyColonistA> GetLastBoughtColonists() const;

  // Finding out what the player can buy.
  ActionStatus canBuyAnother() const;
  void proceedBuyColonistState();
  void showLegalCities();
  void shadeOtherCities();
  std::string howToGoOn() const;
  std::vector<Entity> findLegalCities() const;
  ColonistType getColonistThatCanBeBought(Entity city) const;
  bool mayDeclineCastle() const;

  // Clicks on the board.
  bool onSelectedCityChanged(Entity city);
  void selectRomanCastle(Entity castle);
  void showSelectedCastle();
  void onBuyColonistClicked(ColonistType type, Entity city);
  /// Returns false if it wasn't open.
  bool closePopup();

  // Hints.
  void showHint(std::string text);
  std::string buyHint() const;

  int32_t player = -1;
  BuyColonistInternalState state = BuyColonistInternalState::BUY;
  std::vector<Entity> legalCities;
  std::optional<RecruitingPreview> preview;
  bool canGetGoodFromRomanCastle = false;
  Entity selectedRomanCastle;
};

}  // namespace game
