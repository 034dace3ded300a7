#include "game/gameplay/states/board/BuyColonistState.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IBuyColonistPopup.h"
#include "game/gameplay/states/turns/EndTurnState.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/forum/PubliusTileSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

/// The price of a colonist in goods. The non-breaking space keeps both icons on the same line.
const std::string CostText = "<icon=ic_good_food>\u00A0<icon=ic_good_tool>";

}  // namespace

void BuyColonistState::onEnter() {
  preview.emplace(gameModel(), viewControllersManager());
  auto& canvas = viewControllersManager().BoardCanvas();
  listen(canvas.OnCityClicked, [this](Entity city) { return onSelectedCityChanged(city); });
  if (auto* popup = viewControllersManager().Find<IBuyColonistPopup>()) {
    listen(popup->OnBuyColonistClicked, [this](ColonistType type, Entity city) { onBuyColonistClicked(type, city); });
  }
  listen(viewControllersManager().CurrentPlayerPanelController().OnBackClicked, [this] { closePopup(); });
  listen(viewControllersManager().BoardView().OnMapClicked, [this] { closePopup(); });
  listen(viewControllersManager().BoardView().OnProvinceCliceked, [this](Entity) { closePopup(); });
  canvas.SetAllCitiesAvailability(false);
  canvas.ResetCurrentSelectedCity();
  canvas.SetSelectionAnimationEnabledForAllCities(false);
  canvas.SetMultipleSelectionEnabled(true);
  viewControllersManager().SwitchSelectableController().LeadToMap();
  closeCurrentltyOpenedWidnowIfNeeded();
  RefreshState();
}

void BuyColonistState::onExit() {
  closePopup();
  auto& canvas = viewControllersManager().BoardCanvas();
  preview->Clear(player);
  canvas.UnshadeAllCities();
  canvas.SetAllCitiesAvailability(false);
  canvas.ResetCurrentSelectedCity();
  canvas.SetSelectionAnimationEnabledForAllCities(false);
  canvas.SetMultipleSelectionEnabled(false);
  viewControllersManager().CurrentPlayerPanelController().SetRomanCastleSelected(false);
  viewControllersManager().ArrowsController().InactiveAllArrows();
  viewControllersManager().SwitchSelectableController().LeadBackFromMap();
}

PersonalityType BuyColonistState::source() const {
  return isMarked<PersonalitySource>()
             ? gameModel().GetComponentData<PersonalitySource>(gameModel().GetExpected(player)).Personality
             : PersonalityType::NoType;
}

std::vector<BuyColonistA> BuyColonistState::GetLastBoughtColonists() const {
  if (gameModel().Expects<ConfirmEndTurnE>(player)) return {};
  return gameModel().GetSystem<BuyColonistSystem>().GetLastBoughtColonists(!isMarked<AlternativeCostTag>());
}

bool BuyColonistState::RefreshState() {
  player = helper().GetLocalPlayerId();
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.ResetCurrentSelectedCity();
  canvas.SetAllCitiesAvailability(false);
  legalCities.clear();
  canGetGoodFromRomanCastle = CanLocalPlayerGetAnyGoodFromRomanCastle(gameModel(), helper().GetLocalPlayerId());
  refreshVisibleViews();
  if (gameModel().Expects<BuyColonistE>(player)) {
    proceedBuyColonistState();
  } else if (gameModel().Expects<ConfirmBuyColonistE>(player)) {
    state = BuyColonistInternalState::CONFIRM;
    showHint(Translate("LKey_ConfirmBuyColonist"));
  } else if (canGetGoodFromRomanCastle) {
    state = BuyColonistInternalState::CONFIRM;
    showLegalCities();
    showHint(Translate("LKey_SelectCastleToGainBonusGood"));
  }
  leadTo(legalCities);
  shadeOtherCities();
  if (state != BuyColonistInternalState::CANT_AFFORD) {
    preview->Show(player, GetLastBoughtColonists(), isMarked<AlternativeCostTag>());
  }
  if (selectedRomanCastle) showSelectedCastle();
  refreshMainButtons();
  return true;
}

ActionStatus BuyColonistState::canBuyAnother() const {
  return gameModel().GetSystem<BuyColonistSystem>().CanPlayerAffordToPlaceNewColonist(
      gameModel().GetExpected(player), ColonistType::SeaAndLandColonist, player, 1);
}

void BuyColonistState::proceedBuyColonistState() {
  const auto status = canBuyAnother();
  if (status == ActionStatus::OK) {
    state = BuyColonistInternalState::BUY;
    showLegalCities();
    showHint(buyHint());
  } else if (!GetLastBoughtColonists().empty()) {
    state = BuyColonistInternalState::CONFIRM;
    showLegalCities();
    showHint(Translate("LKey_ConfirmBuyColonist"));
  } else {
    state = BuyColonistInternalState::CANT_AFFORD;
    showLegalCities();
    const auto next = canGetGoodFromRomanCastle ? Translate("LKey_SelectCastleToGainBonusGood") : howToGoOn();
    showHint(status == ActionStatus::PlayerHasNoColonists ? Translate("LKey_NoColonistsLeft", {next})
                                                          : Translate("LKey_ColonistCantAfford", {CostText, next}));
  }
}

/// What a player can do who gets no colonist. By Undo, he can choose the card's other action.
std::string BuyColonistState::howToGoOn() const {
  return Translate(parent().CanUndoLastDoneAction(-1) ? "LKey_UndoOrEndTurn" : "LKey_EndTurn_1");
}

std::vector<Entity> BuyColonistState::findLegalCities() const {
  std::vector<Entity> cities;
  if (gameModel().Expects<BuyColonistE>(player) && state == BuyColonistInternalState::BUY) {
    for (const auto& [city] : gameModel().GetBetterList<BuyColonistE>(gameModel().GetExpected(player))) {
      if (getColonistThatCanBeBought(city) != ColonistType::NoType) cities.push_back(city);
    }
  }
  if (canGetGoodFromRomanCastle) {
    const auto& castles = gameModel().GetSystem<SelectRomanCastleToGetGoodFromSystem>();
    for (const Entity castle : castles.GetLegalRomanCastlesToGetGoodFrom(player)) cities.push_back(castle);
  }
  return cities;
}

void BuyColonistState::showLegalCities() {
  legalCities = findLegalCities();
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.SetCitiesAvailability(legalCities, player, false);
}

/// Greys out all cities but those where the player can buy or has bought a colonist, until he confirms his purchases.
void BuyColonistState::shadeOtherCities() {
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.UnshadeAllCities();
  const auto bought = GetLastBoughtColonists();
  // If he can't buy any, he reads the map to plan his next turn.
  if (state != BuyColonistInternalState::BUY && bought.empty()) return;
  auto cities = legalCities;
  for (const auto& purchase : bought) cities.push_back(purchase.ChosenPlace);
  canvas.ShadeOffCitiesInv(cities);
}

ColonistType BuyColonistState::getColonistThatCanBeBought(Entity city) const {
  return gameModel().GetSystem<BuyColonistSystem>().GetColonistsFor(player, city);
}

void BuyColonistState::showHint(std::string text) {
  setupHint(std::move(text), "LKey_Colonists Category");
  viewControllersManager().HintController().Show();
}

std::string BuyColonistState::buyHint() const {
  const auto starts = gameModel().GetSystem<CitiesSystem>().GetStartingCities();
  const auto nameOf = [this](Entity city) { return CityNameOf(gameModel(), city); };
  const auto startNames = [&] {
    return starts.size() == 1 ? nameOf(starts[0]) : Translate("LKey_Or", {nameOf(starts[0]), nameOf(starts[1])});
  };
  if (source() == PersonalityType::Tribune) {
    if (canGetGoodFromRomanCastle) return Translate("LKey_RecruitmentOrBonusGood", {CostText});
    if (legalCities.empty()) return Translate("LKey_NoSpaceForColonist", {howToGoOn()});
    return starts.size() == 1 ? Translate("LKey_ColonistCostHint", {CostText, startNames()})
                              : Translate("LKey_ChooseCity", {CostText});
  }
  if (isMarked<FishMarketSourceTag>()) {
    return starts.empty() ? std::string() : Translate("LKey_Recruitment_Fishmarket", {startNames()});
  }
  if (isMarked<AlternativeCostTag>()) {
    return Translate("LKey_ColonistCostPubliusHint", {std::to_string(PubliusTileSystem::AlternativeCosts)});
  }
  return Translate(GetLastBoughtColonists().empty() ? "LKey_RecruitColonists" : "LKey_RecruitColonistsAndConfirm",
                   {CostText});
}

bool BuyColonistState::onSelectedCityChanged(Entity city) {
  closePopup();
  if (std::ranges::find(legalCities, city) == legalCities.end()) {
    refusePress();
    return false;
  }
  if (gameModel().HasComponent<RomanCastleComponent>(city)) {
    selectRomanCastle(city == selectedRomanCastle ? Entity() : city);
    return true;
  }
  selectRomanCastle({});
  const auto type = getColonistThatCanBeBought(city);
  auto* popup = viewControllersManager().Find<IBuyColonistPopup>();
  if (type != ColonistType::SeaAndLandColonist || !popup) {
    onBuyColonistClicked(type == ColonistType::SeaColonist ? type : ColonistType::LandColonist, city);
    return true;
  }
  viewControllersManager().BoardCanvas().GetCityElement(city).SetSelected(true);
  popup->Setup(player);
  popup->SetCurrentCity(city);
  popup->RefreshPosition();
  popup->Open(true);
  return true;
}

void BuyColonistState::selectRomanCastle(Entity castle) {
  if (castle == selectedRomanCastle) return;
  auto& canvas = viewControllersManager().BoardCanvas();
  if (selectedRomanCastle) canvas.GetCityElement(selectedRomanCastle).SetSelected(false);
  selectedRomanCastle = castle;
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  panel.SetRomanCastleSelected(bool(castle));
  if (castle) {
    showSelectedCastle();
    refreshMainButtons();
  } else {
    panel.Refresh();
    RefreshState();
  }
}

void BuyColonistState::showSelectedCastle() {
  viewControllersManager().BoardCanvas().GetCityElement(selectedRomanCastle).SetSelected(true);
  preview->ShowGoodOf(selectedRomanCastle, player);
  showHint(Translate("LKey_ConfirmBonusGood"));
}

void BuyColonistState::ChooseAgain(const UnconfirmedChoice& choice) {
  if (std::ranges::find(legalCities, choice.Things.front()) != legalCities.end()) {
    selectRomanCastle(choice.Things.front());
  }
}

bool BuyColonistState::closePopup() {
  auto* popup = viewControllersManager().Find<IBuyColonistPopup>();
  if (!popup || !popup->CurrentCity()) return false;
  // A city where a colonist was bought stays selected.
  const bool hasBought = std::ranges::count(GetLastBoughtColonists(), popup->CurrentCity(), &BuyColonistA::ChosenPlace);
  viewControllersManager().BoardCanvas().GetCityElement(popup->CurrentCity()).SetSelected(hasBought);
  popup->SetCurrentCity({});
  popup->Close(true);
  return true;
}

void BuyColonistState::onBuyColonistClicked(ColonistType type, Entity city) {
  if (!gameModel().Expects<BuyColonistE>(player)) return;
  closePopup();
  makeMove(BuyColonistA{city, type}, player);
  decideNextState();
}

ButtonInteractableResult BuyColonistState::ShouldConfirmButtonBeInteractable() {
  if (!gameModel().GetExpected(player)) return ButtonInteractableResult::FALSE;
  const bool hasBought = !GetLastBoughtColonists().empty();
  if (selectedRomanCastle && !hasBought) return ButtonInteractableResult::TRUE;
  if (gameModel().Expects<BuyColonistE>(player)) {
    return ToButtonResult(hasBought || (state == BuyColonistInternalState::CANT_AFFORD && !canGetGoodFromRomanCastle));
  }
  return ToButtonResult(gameModel().Expects<ConfirmBuyColonistE>(player));
}

/// Whether Skip gives up the good of a Roman castle. While the player still has to confirm his purchase, no castle is
/// highlighted, and he can take the good afterwards.
bool BuyColonistState::mayDeclineCastle() const {
  return canGetGoodFromRomanCastle && !gameModel().Expects<ConfirmBuyColonistE>(player);
}

ButtonInteractableResult BuyColonistState::ShouldSkipButtonBeVisible() {
  // In the tutorial, the colonist has to be bought.
  const bool isTutorial = gameModel().GameModeType() == GameModeType::Tutorial;
  if (state == BuyColonistInternalState::CANT_AFFORD || isTutorial) return ButtonInteractableResult::FALSE;
  if (gameModel().Expects<BuyColonistE>(player)) {
    return source() == PersonalityType::Colonist ? ButtonInteractableResult::FALSE
                                                 : ButtonInteractableResult::NOT_IMPLEMENTED;
  }
  return mayDeclineCastle() ? ButtonInteractableResult::TRUE : ButtonInteractableResult::NOT_IMPLEMENTED;
}

ConfirmButtonType BuyColonistState::WhatIconTypeShouldConfirmButtonShow() {
  if (selectedRomanCastle) return ConfirmButtonType::GainGoods;
  if (state == BuyColonistInternalState::CANT_AFFORD) {
    return canGetGoodFromRomanCastle ? ConfirmButtonType::ConfirmCastle : ConfirmButtonType::EndTurn;
  }
  if (!GetLastBoughtColonists().empty()) return ConfirmButtonType::Recruiting;
  if (!canGetGoodFromRomanCastle) return ConfirmButtonType::StartRecruiting;
  return state == BuyColonistInternalState::CONFIRM ? ConfirmButtonType::ConfirmCastle
                                                    : ConfirmButtonType::RecruitOrChooseCastle;
}

void BuyColonistState::OnConfirmButtonClicked() {
  auto& canvas = viewControllersManager().BoardCanvas();
  if (ShouldConfirmButtonBeInteractable() != ButtonInteractableResult::TRUE) {
    for (const Entity city : legalCities) canvas.GetCityElement(city).PulseCity();
    return;
  }
  if (selectedRomanCastle) {
    makeMove(SelectRomanCastleToGetGoodFromA{selectedRomanCastle}, player);
    selectedRomanCastle = {};
    viewControllersManager().CurrentPlayerPanelController().SetRomanCastleSelected(false);
  } else if (gameModel().Expects<ConfirmBuyColonistE>(player)) {
    makeMove(ConfirmBuyColonistA(), player);
  } else if (makeMove(BuyColonistA(), player, {.Skipped = true}) == ActionStatus::OK &&
             state == BuyColonistInternalState::CANT_AFFORD && gameModel().Expects<ConfirmEndTurnE>(player)) {
    EndTurnState::EndTurn(parent());
  }
  decideNextState();
}

void BuyColonistState::OnSkipButtonClicked() {
  if (gameModel().Expects<BuyColonistE>(player)) {
    makeMove(BuyColonistA(), player, {.Skipped = true});
  } else if (mayDeclineCastle()) {
    makeMove(SelectRomanCastleToGetGoodFromA(), player, {.Skipped = true});
  } else {
    return;
  }
  decideNextState();
}

bool BuyColonistState::Undo() {
  viewControllersManager().ArrowsController().InactiveAllArrows();
  if (closePopup()) return true;
  if (selectedRomanCastle) {
    selectRomanCastle({});
    return true;
  }
  if (!gameModel().Expects<ConfirmBuyColonistE>(player)) return GameplayControllerState::Undo();
  bool isUndone = false;
  while (!gameModel().Expects<BuyColonistE>(player) && undoMoveInGameModel(player)) isUndone = true;
  return isUndone;
}

void BuyColonistState::HardUndoUntilBegineOfState() {
  closePopup();
  while (!GetLastBoughtColonists().empty() && undoMoveInGameModel(player)) {
  }
}

}  // namespace game
