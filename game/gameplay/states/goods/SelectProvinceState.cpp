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

void SelectProvinceState::onEnter() {
  PrefectActionState::onEnter();
  auto& board = viewControllersManager().BoardView();
  auto& canvas = viewControllersManager().BoardCanvas();
  listen(board.OnProvinceCliceked, [this](Entity province) { onProvinceClick(province); });
  listen(board.OnProvinceEnter, [this](Entity province) { onHover(province, true); });
  listen(board.OnProvinceExit, [this](Entity province) { onHover(province, false); });
  listen(canvas.OnCityClicked, [this](Entity city) {
    // Starting places at sea belong to no province.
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

/// Opponents may have led the camera away from them.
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
  PrefectActionState::onExit();
  auto& canvas = viewControllersManager().BoardCanvas();
  canvas.SetLinesInteractable(true);
  refreshProvinceTokens();
  for (const Entity province : provinces()) {
    viewControllersManager().BoardView().GetProvinceViewByEntity(province).SetIgnoreHoverTrigger(true);
  }
  viewControllersManager().PlayersPanelController().RefreshTransactions({});
  viewControllersManager().HintController().Close();
}

std::vector<Entity> SelectProvinceState::findProvinces() const {
  return gameModel().GetSystem<ProvincesSystem>().GetAllActiveProvinces();
}

/// Only the player's own cities in these provinces stay as bright as they were.
void SelectProvinceState::enableGlowInProvinces(bool enable) {
  auto& board = viewControllersManager().BoardView();
  for (const Entity province : gameModel().GetSystem<ProvincesSystem>().GetAllProvinces()) {
    const bool canProduce = std::ranges::find(provinces(), province) != provinces().end();
    if (enable) board.GetProvinceViewByEntity(province).SetVisible(true, canProduce ? 1 : 0);
    if (canProduce) viewControllersManager().BoardCanvas().GetProvinceBonusToken(province).SetGlowEnabled(enable);
  }
  PrefectActionState::enableGlowInProvinces(enable);
  shadeCities(enable);
}

void SelectProvinceState::shadeCities(bool shaded) {
  auto& canvas = viewControllersManager().BoardCanvas();
  const auto& cities = gameModel().GetSystem<CitiesSystem>();
  const int32_t player = gameModel().GetCurrentPlayerId();
  canvas.GetCityElement(cities.GetCapital()).ShadeOff(shaded);
  for (const Entity province : gameModel().GetSystem<ProvincesSystem>().GetAllProvinces()) {
    const bool canProduce = std::ranges::find(provinces(), province) != provinces().end();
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

  const bool canProduce = std::ranges::find(provinces(), province) != provinces().end();
  select(canProduce && province != selected ? province : Entity());
  const bool isChoice = canProduce || chooseSpentProvince();
  FxSingleton_core::Instance().PlayFx(isChoice ? SoundType::Click : SoundType::InactiveClick);
  showChoice();
  if (!isChoice) {
    viewControllersManager().HintController().ShowWarning(
        LanguageManager::GetLocalized("LKey_CantSelectInactiveProvince"));
  }
}

void SelectProvinceState::onHover(Entity province, bool entered) {
  if (province == selected || std::ranges::find(provinces(), province) == provinces().end()) return;
  auto& view = viewControllersManager().BoardView().GetProvinceViewByEntity(province);
  entered ? view.FadeInSelectHover() : view.FadeOutSelect();
}

void SelectProvinceState::select(Entity province) {
  const auto light = [this](Entity changed, bool isSelected) {
    if (!changed) return;
    auto& view = viewControllersManager().BoardView().GetProvinceViewByEntity(changed);
    isSelected ? view.FadeInSelectAnimate() : view.FadeOutSelect();
    auto& token = viewControllersManager().BoardCanvas().GetProvinceBonusToken(changed);
    token.SetSelectionGlowEnabled(isSelected);
    token.SetGlowEnabled(!isSelected);
  };
  light(std::exchange(selected, province), false);
  light(province, true);
}

}  // namespace game
