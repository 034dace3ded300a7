/*
 * Offers a player a list of goods and turns his pick into a gain. The expected entity carries the
 * list, the gain it belongs to, and optionally quantities and a personality source; judge accepts
 * a listed type, and apply reads the rest back from the same entity. Without a pending gain the
 * pick becomes a new action after this one, otherwise it is merged into that gain. With a Prefect
 * source and the Claudius Pompeius tile, a ClaudiusPompeiusSystem action takes over the pick or
 * one unit of it.
 */
#include "game/rules/goods/SelectGoodFromListToGainSystem.h"

#include <algorithm>

#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/forum/ClaudiusPompeiusSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

// The referred entity is repeated in each element of the list, and apply reads it from the first
// one. An empty list can't get that far, because judge finds no match in it.
Entity SelectGoodFromListToGainSystem::CreateNewSelectGoodFromListEntity(int32_t playerId,
                                                                         const std::vector<GoodType>& goods,
                                                                         Entity refferedEntity,
                                                                         PersonalityType personalitySource) {
  auto& world = GetWorld();
  const Entity expected =
      world.GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CanBeSkipped);
  const auto offered = world.AddBuffer<SelectGoodFromListToGainE>(expected);
  for (const GoodType good : goods) offered.Add({good, refferedEntity});
  if (personalitySource != PersonalityType::NoType) world.Put(expected, PersonalitySource{personalitySource});
  return expected;
}

// Builds the entity from the types alone and then adds the quantities as a second buffer. Its
// presence is what tells quantityOf that the goods have their own quantities.
Entity SelectGoodFromListToGainSystem::CreateNewSelectGoodFromListEntity(int32_t playerId,
                                                                         const std::vector<GoodTypeWithQuantity>& goods,
                                                                         Entity refferedEntity,
                                                                         PersonalityType personalitySource) {
  std::vector<GoodType> types;
  for (const auto& good : goods) types.push_back(good.GoodType);
  const Entity expected = CreateNewSelectGoodFromListEntity(playerId, types, refferedEntity, personalitySource);
  const auto quantities = GetWorld().AddBuffer<GoodTypeWithQuantityComponent>(expected);
  for (const auto& [good, quantity] : goods) quantities.Add({good, quantity});
  return expected;
}

ActionStatus SelectGoodFromListToGainSystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectGoodFromListToGainE>(action);
  const GoodType good = GetWorld().Get<SelectGoodFromListToGainA>(action).SelectedGoodType;
  return std::ranges::find(offered, good, &SelectGoodFromListToGainE::GoodType) != offered.end()
             ? ActionStatus::OK
             : ActionStatus::GoodTypeDoesNotMatch;
}

void SelectGoodFromListToGainSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const Entity pendingGain = world.GetBuffer<SelectGoodFromListToGainE>(action)[0].ReferedGainGoodE;
  GoodTypeWithQuantity good = {world.Get<SelectGoodFromListToGainA>(action).SelectedGoodType, 1};
  // This quantity holds for a gain of its own. If the choice comes from a province and joins a
  // pending gain, it is replaced below.
  good.Quantity = quantityOf(action, good.GoodType);

  auto& gains = world.GetSystem<GainGoodSystem>();
  auto& claudius = world.GetSystem<ClaudiusPompeiusSystem>();
  auto next = world.GetSystem<TimelineSystem>().After(action);
  const bool maySell = world.GetSystem<SourcesSystem>().ContainsPersonalitySource(action, PersonalityType::Prefect) &&
                       world.GetSystem<ForumTilesSystem>().HasPlayerTile(player, ForumTileType::ClaudiusPompeius);
  if (!pendingGain) {
    // Only one of the two actions is added: if the player may sell, the whole quantity goes to the
    // Claudius Pompeius action and no plain gain is created here.
    next.Add(maySell ? claudius.CreateNewActionEntity(player, {}, good)
                     : gains.CreateGainGoodExpected(player, good, PersonalityType::NoType));
    return;
  }
  if (world.Has<ProvinceSource>(action)) {
    setCoinsOfProvince(action, good.GoodType);
    const bool hasTitle = world.GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag() == player;
    // The holder of the Praefectus Magnus title gets 2 of the good, another player 1, whatever
    // quantity was listed.
    good.Quantity = hasTitle ? 2 : 1;
  }
  if (maySell) {
    // One unit is split off for its own action, and the remainder joins the pending gain. With the
    // title that is 2 - 1 = 1; without it, 1 - 1 = 0, and the call below passes a quantity of 0.
    next.Add(claudius.CreateNewActionEntity(player, pendingGain, {good.GoodType, 1}));
    --good.Quantity;
  }
  gains.AddToPendingGain(action, pendingGain, good);
}

int32_t SelectGoodFromListToGainSystem::quantityOf(Entity action, GoodType good) const {
  if (!GetWorld().Has<GoodTypeWithQuantityComponent>(action)) return 1;
  const auto quantities = GetWorld().GetBuffer<GoodTypeWithQuantityComponent>(action);
  const auto found = std::ranges::find(quantities, good, &GoodTypeWithQuantityComponent::GoodType);
  // Lists made from types alone have no quantities and count as 1 above; a type missing from the
  // buffer also counts as 1. If a type is listed twice, the first entry decides.
  return found == quantities.end() ? 1 : found->Quantity;
}

/// Sets the coins that the province will give to the next Prefect. Their number depends on the chosen good.
void SelectGoodFromListToGainSystem::setCoinsOfProvince(Entity action, GoodType good) {
  const int32_t coins = good == GoodType::FISH || good == GoodType::CLOTH ? 1 : 2;
  GetWorld().GetSystem<TriggerGainCoinsFromProvincesSystem>().ChangeCoinsOfProvince(
      action, GetWorld().Get<ProvinceSource>(action).Province, coins);
}

}  // namespace game
