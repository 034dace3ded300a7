#include "game/gameplay/states/goods/SelectGoodFromListToGainState.h"

#include <algorithm>

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ISelectSingleGoodWindow.h"
#include "game/gameplay/states/goods/GainPreview.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/SourcesSystem.h"

namespace game {

void SelectGoodFromListToGainState::onEnter() {
  player = helper().GetLocalPlayerId();
  listen(window().OnGoodSelected, [this](GoodType) { showStorehouse(); });
  listen(window().OnGoodDeselected, [this] { showStorehouse(); });
  RefreshState();
}

void SelectGoodFromListToGainState::onExit() {
  if (shownExpected) window().RequestClosing();
}

ISelectSingleGoodWindow& SelectGoodFromListToGainState::window() const {
  return viewControllersManager().Get<ISelectSingleGoodWindow>();
}

ViewController* SelectGoodFromListToGainState::WhichViewControllerShouldBeActiveNow() {
  return shownExpected ? viewControllersManager().Find<ISelectSingleGoodWindow>() : nullptr;
}

ButtonInteractableResult SelectGoodFromListToGainState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(window().CurrentSelectedGood() != GoodType::NONE);
}

std::vector<GoodTypeWithQuantity> SelectGoodFromListToGainState::offer() const {
  const Entity expected = gameModel().GetExpected(player);
  std::vector<GoodTypeWithQuantity> goods;
  for (const auto& [good, quantity] : gameModel().GetBetterList<GoodTypeWithQuantityComponent>(expected)) {
    goods.push_back({good, quantity});
  }
  if (!goods.empty()) return goods;
  for (const auto& choice : gameModel().GetBetterList<SelectGoodFromListToGainE>(expected)) {
    goods.push_back({choice.GoodType, 1});
  }
  return goods;
}

/// Whether the player gains anything by one of the choices. That is possible even if the storehouse is full: two fish
/// share a place, so a second one may have space, and some forum tiles pay coins for a good at once.
bool SelectGoodFromListToGainState::canGainAnything() const {
  const auto& storehouses = gameModel().GetSystem<StorehouseSystem>();
  const Entity storehouse = gameModel().GetStorehouseEntityWithPlayerID(player);
  if (storehouses.GetStorageSpaceLeft(storehouse) > 0) return true;
  const auto goods = offer();
  const bool hasOddFish = storehouses.GetGoodCount(storehouse, GoodType::FISH) % 2 == 1;
  if (hasOddFish && std::ranges::count(goods, GoodType::FISH, &GoodTypeWithQuantity::GoodType) > 0) return true;
  const auto* tiles = gameModel().ForumTilesSystem();
  const Entity expected = gameModel().GetExpected(player);
  const bool isOfPrefect =
      gameModel().GetSystem<SourcesSystem>().ContainsPersonalitySource(expected, PersonalityType::Prefect);
  if (!tiles || !isOfPrefect) return false;
  return tiles->HasPlayerTile(player, ForumTileType::ClaudiusPompeius) ||
         (gameModel().HasComponent<ProvinceSource>(expected) &&
          tiles->HasPlayerTile(player, ForumTileType::DonatusPompeius));
}

bool SelectGoodFromListToGainState::RefreshState() {
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<SelectGoodFromListToGainE>(expected)) return true;
  if (!canGainAnything()) {
    makeMove(SelectGoodFromListToGainA{GoodType::NONE}, player, {.Skipped = true, .Automatic = true});
    decideNextState();
  } else if (std::exchange(shownExpected, expected) != expected) {
    openWindow();
  } else {
    showStorehouse();
  }
  return true;
}

void SelectGoodFromListToGainState::openWindow() {
  const auto& sources = gameModel().GetSystem<SourcesSystem>();
  window().RequestOpening();
  if (sources.ContainsFishMarketSourceTag(shownExpected)) {
    const Entity before = gameModel().GetLastDoneMoveEntity(player);
    window().SetupAsFishMarketAction(offer(), gameModel().HasComponent<TriggerGainCoinsFromProvincesA>(before));
  } else if (gameModel().HasComponent<ProvinceSource>(shownExpected)) {
    const Entity province = gameModel().GetComponentData<ProvinceSource>(shownExpected).Province;
    window().SetupAsFreeGoodChoice(offer(), ProvinceNameOf(gameModel(), province));
  } else {
    const bool isOfLinus = gameModel().HasComponent<GoodTypeWithQuantityComponent>(shownExpected);
    window().Setup(offer(), isOfLinus ? ForumTileType::LinusPompeius : ForumTileType::Tiberius);
  }
  viewControllersManager().SwitchSelectableController().SelectWindow();
  showStorehouse();
}

/// Shows in the storehouse the selected good, together with all other goods that the player is about to gain.
void SelectGoodFromListToGainState::showStorehouse() {
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  const GoodType selected = window().CurrentSelectedGood();
  const bool isOfProvince = gameModel().HasComponent<ProvinceSource>(shownExpected);
  const bool isDoubled = isOfProvince && gameModel().GetPlayerIdWithPreafectusMagnusTag() == player;
  const int32_t quantity = selected == GoodType::NONE ? 1 : window().GetSelectedGoodQuantity();

  const GoodTypeWithQuantity choice{selected == GoodType::NONE ? GoodType::ANY : selected,
                                    isDoubled ? 2 * quantity : quantity};
  std::vector<GoodTypeWithQuantity> gains{choice};
  for (const auto& gain : gameModel().GetSystem<TimelineSystem>().GetExpectedBufferElementsOfType<GainGoodE>(player)) {
    for (const auto& [good] : gain) EnumsLogic::Add(gains, {good});
  }
  ShowGain(panel, gameModel(), player, PlanGain(gameModel(), player, gains),
           selected == GoodType::NONE ? GoodTypeWithQuantity() : choice);
  const auto* tiles = gameModel().ForumTilesSystem();
  if (isOfProvince && tiles && tiles->HasPlayerTile(player, ForumTileType::DonatusPompeius)) {
    // The tile Donatus Pompeius pays as many coins as the province's marker will show.
    panel.SetAdditionalCoins(selected == GoodType::NONE ? 0 : ProvincesSystem::CoinsOnMarker(selected));
  }
  refreshBackAndConfirmButtonsInteractability();
}

void SelectGoodFromListToGainState::OnConfirmButtonClicked() {
  const GoodType good = window().CurrentSelectedGood();
  if (good == GoodType::NONE) return;
  makeMove(SelectGoodFromListToGainA{good}, player);
  decideNextState();
}

}  // namespace game
