#include "game/gameplay/states/board/SelectStartingPlaceForColonistState.h"

#include <algorithm>

#include "engine/motion/Ticket.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/rules/board/SelectStartingPlaceForColonistsSystem.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"

namespace game {

void SelectStartingPlaceForColonistState::onEnter() {
  const bool isGallia = gameModel().MapName() == MapName::Gallia;
  setupHint(Translate(isGallia ? "LKey_TeamplayStartingCityGalia" : "LKey_TeamplayStartingCity"),
            "LKey_Starting Location Paragraph");
  auto& canvas = viewControllersManager().BoardCanvas();
  listen(canvas.OnCityClicked, [this](Entity city) { return onCityClicked(city); });
  canvas.SetAllCitiesAvailability(false);
  canvas.ResetCurrentSelectedCity();
  canvas.SetMultipleSelectionEnabled(true);
  viewControllersManager().SwitchSelectableController().LeadToMap();
  RefreshState();
}

void SelectStartingPlaceForColonistState::onExit() {
  select({});
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.SetAllCitiesAvailability(false);
  canvas.SetMultipleSelectionEnabled(false);
  canvas.RequestRefresh();
  viewControllersManager().SwitchSelectableController().LeadBackFromMap();
}

bool SelectStartingPlaceForColonistState::RefreshState() {
  const int32_t player = helper().GetLocalPlayerId();
  if (player != localPlayerId) {
    select({});
    localPlayerId = player;
    legalCities.clear();
    for (const auto& [city] :
         gameModel().GetBetterList<SelectStartingPlaceForColonistsE>(gameModel().GetExpected(player))) {
      legalCities.push_back(city);
    }
    // The next player who has to choose may use the same device, so show his cards.
    viewControllersManager().PlayersCardsPanel().SetupCardsForPlayer(player);
    refreshVisibleViews();
    viewControllersManager().YourTurnWindow().Open(player);
  }
  viewControllersManager().HintController().Show();
  viewControllersManager().BoardCanvas().SetCitiesAvailability(legalCities, localPlayerId, false);
  refreshMainButtons();
  return true;
}

bool SelectStartingPlaceForColonistState::onCityClicked(Entity city) {
  if (isAnimating) return false;
  const bool isLegal = std::ranges::find(legalCities, city) != legalCities.end();
  if (isLegal) select(city == selectedCity ? Entity() : city);
  RefreshState();
  if (!isLegal) refusePress();
  return bool(selectedCity);
}

void SelectStartingPlaceForColonistState::ChooseAgain(const UnconfirmedChoice& choice) {
  onCityClicked(choice.Things.front());
}

void SelectStartingPlaceForColonistState::select(Entity city) {
  auto& canvas = viewControllersManager().BoardCanvas();
  if (selectedCity) {
    auto& before = canvas.GetCityElement(selectedCity);
    before.SetSelected(false);
    before.ResetBoughtColonist(localPlayerId, ColonistType::LandColonist);
    before.ResetBoughtColonist(localPlayerId, ColonistType::SeaColonist);
  }
  selectedCity = city;
  StorehouseColonists colonists;
  if (city) {
    auto& element = canvas.GetCityElement(city);
    element.SetSelected(true);
    const auto [land, sea] =
        gameModel().GetSystem<SelectStartingPlaceForColonistsSystem>().HowManyColonistsCanBePlaced(city);
    for (int32_t i = 0; i < land; ++i) element.AddBoughtColonist(localPlayerId, ColonistType::LandColonist);
    for (int32_t i = 0; i < sea; ++i) element.AddBoughtColonist(localPlayerId, ColonistType::SeaColonist);
    colonists.SpentLand = land;
    colonists.SpentSea = sea;
  }
  const Entity storehouse = gameModel().GetStorehouseEntityWithPlayerID(localPlayerId);
  if (!storehouse) return;
  const auto stock = gameModel().GetComponentData<ColonistsCount>(storehouse);
  colonists.Land = stock.LandColonistsCount;
  colonists.Sea = stock.SeaColonistsCount;
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  panel.RefreshStorehouse(panel.GetStorageGoodList(localPlayerId, storehouse), colonists, localPlayerId,
                          TransactionType::NORMAL);
}

ButtonInteractableResult SelectStartingPlaceForColonistState::ShouldBackButtonBeInteractable() {
  return hasChoice() ? ButtonInteractableResult::TRUE : ButtonInteractableResult::NOT_IMPLEMENTED;
}

ConfirmButtonType SelectStartingPlaceForColonistState::WhatIconTypeShouldConfirmButtonShow() {
  return hasChoice() ? ConfirmButtonType::ConfirmStartingCity : ConfirmButtonType::SelectStartingCity;
}

void SelectStartingPlaceForColonistState::OnConfirmButtonClicked() {
  if (!hasChoice()) return;
  isAnimating = true;
  refreshBackAndConfirmButtonsInteractability();
  startRoutine(placeColonists());
}

engine::Routine SelectStartingPlaceForColonistState::placeColonists() {
  auto ticket = engine::Ticket::Open();
  viewControllersManager()
      .BoardCanvas()
      .GetCityElement(selectedCity)
      .AnimateBuyColonists(localPlayerId, [ticket]() mutable { ticket.Settle(true); });
  auto end = ticket.Settled();
  co_await end;
  isAnimating = false;
  makeMove(SelectStartingPlaceForColonistsA{selectedCity}, localPlayerId);
  decideNextState();
}

bool SelectStartingPlaceForColonistState::Undo() {
  if (!hasChoice()) return false;
  select({});
  refreshMainButtons();
  return true;
}

}  // namespace game
