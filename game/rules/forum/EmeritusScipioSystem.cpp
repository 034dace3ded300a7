#include "game/rules/forum/EmeritusScipioSystem.h"

#include <algorithm>

#include "game/rules/cards/ChangeBuyCardFromBankSystem.h"
#include "game/rules/forum/CardSubstitutes.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

using Offer = engine::Buffer<SelectPersonalityE>;

SelectPersonalityE* find(const Offer& offer, PersonalityType personality) {
  return std::ranges::find(offer, personality, &SelectPersonalityE::PersonalityType);
}

}  // namespace

void EmeritusScipioSystem::AfterActionUpdate(Entity currentAction, int32_t) {
  auto& world = GetWorld();
  for (const Entity choice : pending<SelectPersonalityE>()) {
    const auto offer = world.GetBuffer<SelectPersonalityE>(choice);
    const PersonalityType added = SubstituteIn(offer, Tile);
    if (added == PersonalityType::NoType || find(offer, added) != offer.end()) continue;
    offer.Add({added});
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(currentAction, EmeriusScipioModificationResult{choice});
  }
  const auto rules = world.GetSystem<RulesSystem>().GetRulesDataContainer();
  if (EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket)) offerChangesOfFishMarketPurchases(currentAction);
}

void EmeritusScipioSystem::offerChangesOfFishMarketPurchases(Entity action) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  for (const Entity purchase : pending<BuyCardsFromBankE>()) {
    if (!world.Has<FishMarketSourceTag>(purchase) || !mark<EmeritusScipioFishMarketTag>(action, purchase)) continue;
    const Entity change = world.GetSystem<ChangeBuyCardFromBankSystem>().CreateChangeBuyCardFromBankExpected(
        world.Get<PlayerID>(purchase).Value, purchase, {GoodType::FISH, 1},
        world.Get<BuyCardsFromBankE>(purchase).CardCost, CardCostType::COST_ON_CARD);
    timeline.ModifyExpected(action, change, TimelineModificationType::Insert, timeline.GetExpectedIndex(purchase),
                            true);
  }
}

void EmeritusScipioSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<EmeriusScipioModificationResult>(entity)) return;
  const Entity choice = world.Get<EmeriusScipioModificationResult>(entity).ModifiedExpected;
  if (!world.Has<SelectPersonalityE>(choice)) return;
  const auto offer = world.GetBuffer<SelectPersonalityE>(choice);
  const auto* added = find(offer, SubstituteIn(offer, Tile));
  if (added != offer.end()) offer.RemoveAt(static_cast<int32_t>(added - offer.begin()));
}

}  // namespace game
