/*
 * Collects the coins of the inactive provinces and makes these provinces active again. apply first
 * works out the coins and takes both lists of provinces, then queues the gains and changes the
 * provinces. Status, fish quantity and coins are recorded on the action before or along with the
 * change, as three kinds of result, and UndoResult writes the recorded values back.
 */
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

const std::vector<GoodType> FishMarketChoice = {GoodType::BRICK, GoodType::TOOL, GoodType::FOOD, GoodType::WINE,
                                                GoodType::CLOTH};
// Written to a free-choice province when it becomes active again. GetCoinsToGain adds up inactive
// provinces, so this value doesn't enter the sum while the province stays active.
constexpr int32_t CoinsBeforeGoodIsChosen = -1;

}  // namespace

Entity TriggerGainCoinsFromProvincesSystem::CreateGetCoinsFromProvincesExpected(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CantBeSkipped,
                                                                    TriggerGainCoinsFromProvincesE{});
}

int32_t TriggerGainCoinsFromProvincesSystem::GetCoinsToGain() const {
  const auto& provinces = GetWorld().GetSystem<ProvincesSystem>();
  // The sum starts with the extra coins from the rules, so it can be above zero even if no
  // province is inactive.
  int32_t coins = GetWorld().GetSystem<RulesSystem>().GetAdditionalCoinsForPrefectAction();
  for (const Entity province : provinces.GetAllNotActiveProvinces()) coins += provinces.GetProductionCoins(province);
  return coins;
}

bool TriggerGainCoinsFromProvincesSystem::hasFishMarket() const {
  return EnumsLogic::IsAnyFishMarketEnabled(
      GetWorld().GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantFishMarket);
}

ActionStatus TriggerGainCoinsFromProvincesSystem::judge(Entity) {
  // With the fish market, the action is allowed without any coins, since the player still gets to
  // choose a good.
  return GetCoinsToGain() > 0 || hasFishMarket() ? ActionStatus::OK : ActionStatus::ThereAreNoProvincesToGetCoinsFrom;
}

void TriggerGainCoinsFromProvincesSystem::apply(Entity action) {
  auto& world = GetWorld();
  const auto& provinces = world.GetSystem<ProvincesSystem>();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // The coins and both lists have to be taken before the loop below. It makes the inactive
  // provinces active, after which they would be missing from the sum.
  const int32_t coins = GetCoinsToGain();
  const auto harvested = provinces.GetAllNotActiveProvinces();
  const auto active = provinces.GetAllActiveProvinces();

  auto next = world.GetSystem<TimelineSystem>().After(action);
  if (hasFishMarket()) {
    const Entity choice = world.GetSystem<SelectGoodFromListToGainSystem>().CreateNewSelectGoodFromListEntity(
        player, FishMarketChoice, {}, PersonalityType::NoType);
    // The tag marks this choice of a good as coming from the fish market. The choice is added
    // before the coins, so it comes first on the timeline.
    world.Add<FishMarketSourceTag>(choice);
    next.Add(choice);
    moveFish(action, harvested, active);
  }
  if (coins > 0) next.Add(world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, coins));

  // Without inactive provinces, there is no status to change, and no empty status result is added
  // to the action.
  if (harvested.empty()) return;
  const auto changes =
      world.GetSystem<AddAndRemoveComponentsSystem>().AddResultBuffer<ProvinceStatusChangedEffect>(action);
  for (const Entity province : harvested) {
    // The recorded status is false because the list holds inactive provinces.
    changes.Add({false, province});
    world.Set(province, ProvinceStatus{true});
    if (world.Has<FreeChoiceGoodProvince>(province)) ChangeCoinsOfProvince(action, province, CoinsBeforeGoodIsChosen);
  }
}

bool TriggerGainCoinsFromProvincesSystem::changesFish(Entity province, int32_t quantity) const {
  return GetWorld().Get<ProductionGood>(province).Good.Quantity != quantity &&
         !GetWorld().Has<ImmutableProvinceTag>(province);
}

/// Sets the quantity of fish that provinces produce: one where coins were taken (`harvested`), two in all others
/// (`active`).
void TriggerGainCoinsFromProvincesSystem::moveFish(Entity action, const std::vector<Entity>& harvested,
                                                   const std::vector<Entity>& active) {
  auto& world = GetWorld();
  const auto changes =
      world.GetSystem<AddAndRemoveComponentsSystem>().AddResultBuffer<ProvinceProductionGoodChangedResult>(action);
  const auto setQuantity = [&](const std::vector<Entity>& provinces, int32_t quantity) {
    for (const Entity province : provinces) {
      if (!changesFish(province, quantity)) continue;
      GoodTypeWithQuantity& good = world.Edit<ProductionGood>(province).Good;
      // The old good is recorded before its quantity changes. A province with two fish whose coins
      // are taken is recorded with two and then set to one; an active province with one is
      // recorded with one and set to two. Provinces that already have the right quantity, or are
      // immutable, leave no record.
      changes.Add({province, good});
      good.Quantity = quantity;
    }
  };
  setQuantity(harvested, 1);
  setQuantity(active, 2);
}

void TriggerGainCoinsFromProvincesSystem::ChangeCoinsOfProvince(Entity requester, Entity province, int32_t coins) {
  auto& world = GetWorld();
  const int32_t previousCoins = world.Get<ProductionCoins>(province).Coins;
  // The result is added with the previous coins before the new value is set, so a later undo finds
  // what the province had before this change.
  world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(
      requester, ProvinceProductionCoinChangedResult{province, previousCoins});
  world.Set(province, ProductionCoins{coins});
}

void TriggerGainCoinsFromProvincesSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  // A result entity holds one of the three kinds, so one branch is enough. The first two are
  // buffers with an entry per changed province, while a change of coins has a result of its own
  // for each province.
  if (world.Has<ProvinceStatusChangedEffect>(entity)) {
    for (const auto& [status, province] : world.GetBuffer<ProvinceStatusChangedEffect>(entity)) {
      world.Set(province, ProvinceStatus{status});
    }
  } else if (world.Has<ProvinceProductionGoodChangedResult>(entity)) {
    for (const auto& [province, good] : world.GetBuffer<ProvinceProductionGoodChangedResult>(entity)) {
      world.Set(province, ProductionGood{good});
    }
  } else if (world.Has<ProvinceProductionCoinChangedResult>(entity)) {
    const auto [province, coins] = world.Get<ProvinceProductionCoinChangedResult>(entity);
    world.Set(province, ProductionCoins{coins});
  }
}

}  // namespace game
