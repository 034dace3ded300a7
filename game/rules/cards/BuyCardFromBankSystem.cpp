#include "game/rules/cards/BuyCardFromBankSystem.h"

#include <algorithm>

#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

Entity BuyCardFromBankSystem::CreateBuyCardFromBankExpected(int32_t playerId, int32_t maxCardsToBuy,
                                                            CardCostType cardCostType, Entity cardSource,
                                                            bool skippable) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, skippable ? ActionSkippability::CanBeSkipped : ActionSkippability::CantBeSkipped,
      BuyCardsFromBankE{maxCardsToBuy, cardCostType});
  world.Add<PotentiallyCantUndoTag>(expected);
  if (cardSource) world.Put(expected, CardSource{cardSource});
  return expected;
}

std::vector<int32_t> BuyCardFromBankSystem::chosenSlots(Entity action) const {
  std::vector<int32_t> slots;
  for (const auto& [slot] : GetWorld().GetBuffer<BuyCardsFromBankA>(action)) slots.push_back(slot);
  return slots;
}

ActionStatus BuyCardFromBankSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto& bank = world.GetSystem<CardBankSystem>();
  auto slots = chosenSlots(action);
  const auto isOpen = [](int32_t slot) { return slot >= 0 && slot < CardBankSystem::RevealedCount; };

  if (world.Has<CardSource>(action)) {
    const ActionStatus status = judgeSource(world.Get<CardSource>(action).CardEntity, slots);
    if (status != ActionStatus::OK) return status;
  }
  if (static_cast<int32_t>(slots.size()) > world.Get<BuyCardsFromBankE>(action).CardsCount) {
    return ActionStatus::PlayerChoseTooManyCards;
  }
  if (!std::ranges::all_of(slots, isOpen)) return ActionStatus::CardDoesNotExistInBank;
  if (std::ranges::find(slots, bank.GetCardIndexBoughtByPreviousTeamMate()) != slots.end()) {
    return ActionStatus::CantBuyCardFromSameIndexAsTeamMateByPraetor;
  }
  std::ranges::sort(slots);
  const bool namedTwice = std::ranges::adjacent_find(slots) != slots.end();
  const bool allThere = std::ranges::all_of(slots, [&](int32_t slot) { return bool(bank.GetCardOnIndex(slot)); });
  return allThere && !namedTwice ? ActionStatus::OK : ActionStatus::CardDoesNotExistInBank;
}

/// Whether `source`, the played card, lets the player buy these cards. If the rules forbid several cards, the reason
/// for the last card is returned.
ActionStatus BuyCardFromBankSystem::judgeSource(Entity source, const std::vector<int32_t>& slots) const {
  const auto& personalities = GetWorld().GetSystem<PersonalitiesSystem>();
  const auto isProconsul = [&](Entity card) {
    return personalities.GetFirstPersonality(card) == PersonalityType::Proconsul;
  };
  ActionStatus status = ActionStatus::OK;
  for (const int32_t slot : slots) {
    const Entity card = GetWorld().GetSystem<CardBankSystem>().GetCardOnIndex(slot);
    if (card && card == source) {
      status = ActionStatus::CardCantBuyItself;
    } else if (isProconsul(source) && isProconsul(card)) {
      status = ActionStatus::ProconsulCantBuyProconsul;
    }
  }
  return status;
}

void BuyCardFromBankSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  auto next = world.GetSystem<TimelineSystem>().After(action);
  for (const int32_t slot : chosenSlots(action)) {
    const Entity payment = world.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(player, PriceOf(action, slot));
    world.Add<PotentiallyCantUndoTag>(payment);
    takeCard(action, slot);
    next.Add(payment);
  }

  // After a Praetor, the gap isn't closed, so that the partner has to buy from another slot.
  const Entity source = world.Has<CardSource>(action) ? world.Get<CardSource>(action).CardEntity : Entity{};
  if (world.GetSystem<PersonalitiesSystem>().GetFirstPersonality(source) == PersonalityType::Praetor) return;
  world.GetSystem<CardBankSystem>().ShiftCardsInBankIndexes(action, true);
}

void BuyCardFromBankSystem::takeCard(Entity action, int32_t slot) {
  auto& world = GetWorld();
  auto& bank = world.GetSystem<CardBankSystem>();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  const Entity card = bank.GetCardOnIndex(slot);
  bank.AddCardInBankIndexChangedResult(action, card, slot);
  components.RemoveComponent<CardInBank>(action, card, true);
  components.AddComponent<CardInHandTag>(action, card, true);
  components.AddComponent<PlayerID>(action, card, true);
  world.Set(card, world.Get<PlayerID>(action));
}

std::vector<GoodTypeWithQuantity> BuyCardFromBankSystem::PriceOf(Entity action, int32_t slot) const {
  auto& world = GetWorld();
  const auto& bank = world.GetSystem<CardBankSystem>();
  const CardCostType cost = world.Get<BuyCardsFromBankE>(action).CardCost;
  std::vector<GoodTypeWithQuantity> price;
  if (Includes(cost, CardCostType::COST_IN_BANK)) {
    EnumsLogic::Add(price, bank.GetSlotCost(slot, world.Get<PlayerID>(action).Value));
  }
  if (Includes(cost, CardCostType::COST_ON_CARD)) {
    EnumsLogic::Add(price, bank.GetCardCost(bank.GetCardOnIndex(slot)));
  }
  return price;
}

}  // namespace game
