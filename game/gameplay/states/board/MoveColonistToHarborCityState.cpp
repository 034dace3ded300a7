#include "game/gameplay/states/board/MoveColonistToHarborCityState.h"

#include <algorithm>

#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/services/texts/FillText.h"

namespace game {

void MoveColonistToHarborCityState::onEnter() {
  auto& canvas = viewControllersManager().BoardCanvas();
  listen(canvas.OnCityClicked, [this](Entity city) { return onSelectedCityChanged(city); });
  listen(viewControllersManager().CurrentPlayerPanelController().OnBackClicked, [this] { onSelectedCityChanged({}); });
  canvas.SetAllCitiesAvailability(false);
  canvas.ResetCurrentSelectedCity();
  canvas.SetMultipleSelectionEnabled(true);
  viewControllersManager().SwitchSelectableController().LeadToMap();
  if (RefreshState()) lookAt(legalCities);
}

void MoveColonistToHarborCityState::onExit() {
  auto& canvas = viewControllersManager().BoardCanvas();
  if (selectedCity) canvas.GetCityElement(selectedCity).SetSelected(false);
  canvas.SetAllCitiesAvailability(false);
  canvas.ResetCurrentSelectedCity();
  canvas.SetMultipleSelectionEnabled(false);
  canvas.UnshadeAllCities();
  viewControllersManager().SwitchSelectableController().LeadBackFromMap();
}

bool MoveColonistToHarborCityState::RefreshState() {
  player = gameModel().GetCurrentPlayerId();
  legalCities = gameModel().GetSystem<CitiesSystem>().GettAllHarborCitiesOfPlayer(player);
  if (legalCities.size() == 1) {
    land(legalCities.front(), true);
    return false;
  }
  refreshVisibleViews();
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.ShadeOffCitiesInv(legalCities);
  canvas.SetCitiesAvailability(legalCities, player, true);
  setupHint(Translate("LKey_Gallia_ChooseCity"), "");
  viewControllersManager().HintController().Show();
  return true;
}

bool MoveColonistToHarborCityState::onSelectedCityChanged(Entity city) {
  auto& canvas = viewControllersManager().BoardCanvas();
  if (selectedCity) canvas.GetCityElement(selectedCity).SetSelected(false);
  const bool isLegal = std::ranges::find(legalCities, city) != legalCities.end();
  selectedCity = isLegal ? city : Entity();
  if (isLegal) canvas.GetCityElement(city).SetSelected(true);
  if (city && !isLegal) refusePress();
  refreshMainButtons();
  return isLegal;
}

void MoveColonistToHarborCityState::ChooseAgain(const UnconfirmedChoice& choice) {
  onSelectedCityChanged(choice.Things.front());
}

void MoveColonistToHarborCityState::land(Entity city, bool automatic) {
  makeMove(MoveColonistToHarborCityA{ColonistType::SeaColonist, city}, player, {.Automatic = automatic});
  refreshVisibleViews();
  decideNextState();
}

ButtonInteractableResult MoveColonistToHarborCityState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(bool(selectedCity));
}

ConfirmButtonType MoveColonistToHarborCityState::WhatIconTypeShouldConfirmButtonShow() {
  return selectedCity ? ConfirmButtonType::ConfirmMoveSeaColonistToCity : ConfirmButtonType::MoveSeaColonistToCity;
}

void MoveColonistToHarborCityState::OnConfirmButtonClicked() {
  if (selectedCity) land(selectedCity, false);
}

bool MoveColonistToHarborCityState::Undo() {
  if (!selectedCity) return GameplayControllerState::Undo();
  onSelectedCityChanged({});
  return true;
}

}  // namespace game
