#include "game/gameplay/states/goods/SelectProvinceState.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/board/IProvinceBonusToken.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/State.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

bool contains(const std::vector<Entity>& provinces, Entity province) {
  return std::ranges::find(provinces, province) != provinces.end();
}

}  // namespace

void SelectProvinceState::onEnter() {
  coinProvinces = findProvincesWithCoins();
  PrefectActionState::onEnter();
  auto& board = viewControllersManager().BoardView();
  auto& canvas = viewControllersManager().BoardCanvas();
  listen(board.OnProvinceCliceked, [this](Entity province) { onProvinceClick(province); });
  listen(board.OnProvinceEnter, [this](Entity province) { onHover(province, true); });
  listen(board.OnProvinceExit, [this](Entity province) { onHover(province, false); });
  listen(canvas.OnCityClicked, [this](Entity city) {
    // Starting places at sea belong to no province, so ignore the click.
    if (!gameModel().HasComponent<ProvinceID>(city)) return false;
    onProvinceClick(gameModel().GetComponentData<ProvinceID>(city).Value);
    return true;
  });
  listen(canvas.OnProvinceClick, [this](Entity province) { onProvinceClick(province); });
  canvas.SetLinesInteractable(false);
  for (const Entity province : provinces()) board.GetProvinceViewByEntity(province).SetIgnoreHoverTrigger(false);
  showProvinces();
  RefreshState();
}

/// Moves the camera to the provinces. The moves of opponents may have moved the camera elsewhere.
void SelectProvinceState::showProvinces() {
  std::vector<Entity> cities;
  for (const Entity province : provinces()) {
    const auto own = findCitiesToSee(province);
    cities.insert(cities.end(), own.begin(), own.end());
  }
  lookAt(cities);
}

std::vector<Entity> SelectProvinceState::findCitiesToSee(Entity province) const {
  return gameModel().GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province);
}

void SelectProvinceState::onExit() {
  select({});
  for (const Entity province : provinces()) {
    auto& view = viewControllersManager().BoardView().GetProvinceViewByEntity(province);
    view.SetIgnoreHoverTrigger(true);
    // This also ends the highlight of a province that is still under the pointer.
    view.FadeOutSelect();
  }
  PrefectActionState::onExit();
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.SetLinesInteractable(true);
  refreshProvinceTokens();
  viewControllersManager().PlayersPanelController().RefreshTransactions({});
  viewControllersManager().HintController().Close();
}

std::vector<Entity> SelectProvinceState::findProvinces() const {
  return gameModel().GetSystem<ProvincesSystem>().GetAllActiveProvinces();
}

ProvinceOffer SelectProvinceState::offerOf(Entity province) const {
  return findCitiesToSee(province).empty() ? ProvinceOffer::Goods : ProvinceOffer::GoodsOfOwnCities;
}

void SelectProvinceState::enableGlowInProvinces(bool enable) {
  PrefectActionState::enableGlowInProvinces(enable);
  for (const Entity province : coinProvinces) {
    auto& view = viewControllersManager().BoardView().GetProvinceViewByEntity(province);
    if (enable) {
      view.FadeIn(ProvinceOffer::Coins);
    } else {
      view.FadeOut();
    }
  }
  for (const auto& offered : {provinces(), coinProvinces}) {
    for (const Entity province : offered) {
      viewControllersManager().BoardCanvas().GetProvinceBonusToken(province).SetGlowEnabled(enable);
    }
  }
  shadeCities(enable);
}

/// Greys out all cities, except for those where the player has a house and whose province can produce. With `shaded`
/// false, shows them normally again.
void SelectProvinceState::shadeCities(bool shaded) {
  auto& canvas = viewControllersManager().BoardCanvas();
  const auto& cities = gameModel().GetSystem<CitiesSystem>();
  const int32_t player = gameModel().GetCurrentPlayerId();
  canvas.GetCityElement(cities.GetCapital()).ShadeOff(shaded);
  for (const Entity province : gameModel().GetSystem<ProvincesSystem>().GetAllProvinces()) {
    const bool canProduce = contains(provinces(), province);
    for (const Entity city : gameModel().GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(province)) {
      auto& view = canvas.GetCityElement(city);
      const auto owners = cities.GetPlayersWithHouses(city);
      if (!canProduce || owners.empty()) {
        view.ShadeOff(shaded);
      } else if (std::ranges::find(owners, player) == owners.end()) {
        view.ShadeOffWithoutHouses(shaded);
      }
    }
  }
}

bool SelectProvinceState::RefreshState() {
  refreshVisibleViews();
  showChoice();
  return true;
}

void SelectProvinceState::showChoice() {
  showGains();
  refreshBackAndConfirmButtonsInteractability();
  refreshConfirmButtonIconType();
}

void SelectProvinceState::onProvinceClick(Entity province) {
  const int frame = parent().GetScene().GetClock().Frame();
  if (std::exchange(clickedInFrame, frame) == frame) return;

  const bool canProduce = contains(provinces(), province);
  const bool hasCoins = contains(coinProvinces, province);
  const bool isChoice = canProduce || hasCoins;
  select(canProduce && province != selected ? province : Entity());
  if (hasCoins) chooseCoins();
  FxSingleton_core::Instance().PlayFx(isChoice ? SoundType::Click : SoundType::InactiveClick);
  showChoice();
  if (!isChoice) {
    viewControllersManager().HintController().ShowWarning(
        LanguageManager::GetLocalized("LKey_CantSelectInactiveProvince"));
  }
}

void SelectProvinceState::onHover(Entity province, bool entered) {
  if (province == selected || !contains(provinces(), province)) return;
  auto& view = viewControllersManager().BoardView().GetProvinceViewByEntity(province);
  if (entered) {
    view.FadeInSelectHover();
  } else {
    view.FadeOutSelect();
  }
}

void SelectProvinceState::select(Entity province) {
  if (const Entity before = std::exchange(selected, province)) showSelected(before, false);
  if (province) showSelected(province, true);
}

void SelectProvinceState::showSelected(Entity province, bool isSelected) {
  auto& view = viewControllersManager().BoardView().GetProvinceViewByEntity(province);
  if (isSelected) {
    view.FadeInSelectAnimate();
  } else {
    view.FadeOutSelect();
  }
  auto& token = viewControllersManager().BoardCanvas().GetProvinceBonusToken(province);
  token.SetSelectionGlowEnabled(isSelected);
  token.SetGlowEnabled(!isSelected);
}

}  // namespace game
