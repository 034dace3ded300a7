#include "game/rules/cards/DiscardedCardsSystem.h"

#include <algorithm>

#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Results.h"

namespace game {

void DiscardedCardsSystem::moveCards(Entity requester, int32_t playerId, int32_t firstIndex, int32_t places,
                                     bool addResult) {
  auto& world = GetWorld();
  std::vector<DiscardedCardIndexChangedResult> moved;
  for (const Entity card : GetAllDiscardedPlayerCards(playerId)) {
    const int32_t index = world.Get<DiscardedCard>(card).Index;
    if (index < firstIndex) continue;
    moved.push_back({card, index});
    world.Set(card, DiscardedCard{index + places});
  }
  if (!addResult || moved.empty()) return;
  const auto changes =
      world.GetSystem<AddAndRemoveComponentsSystem>().AddResultBuffer<DiscardedCardIndexChangedResult>(requester);
  for (const auto& change : moved) changes.Add(change);
}

void DiscardedCardsSystem::MarkCardAsDiscarded(Entity requester, Entity cardEntity, bool addResult) {
  auto& world = GetWorld();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  components.RemoveComponent<CardInHandTag>(requester, cardEntity, true);
  moveCards(requester, world.Get<PlayerID>(cardEntity).Value, 0, 1, addResult);
  components.AddComponent<DiscardedCard>(requester, cardEntity, addResult);
}

void DiscardedCardsSystem::ReturnSpecificCardToHand(Entity requester, Entity card, int32_t playerId) {
  auto& world = GetWorld();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  moveCards(requester, playerId, world.Get<DiscardedCard>(card).Index, -1, true);
  components.RemoveComponent<DiscardedCard>(requester, card, true);
  components.AddComponent<CardInHandTag>(requester, card, true);
}

int32_t DiscardedCardsSystem::ReturnAllPlayersCardsToHand(Entity requester, int32_t playerId) {
  auto& world = GetWorld();
  auto& components = world.GetSystem<AddAndRemoveComponentsSystem>();
  moveCards(requester, playerId, 0, 0, true);
  for (const Entity card : GetAllDiscardedPlayerCards(playerId)) {
    components.RemoveComponent<DiscardedCard>(requester, card, true);
  }
  int32_t returned = 0;
  for (const Entity card : world.GetSystem<PlayerCardsSystem>().GetAllPlayersCards(playerId)) {
    returned += components.AddComponent<CardInHandTag>(requester, card, true);
  }
  return returned;
}

Entity DiscardedCardsSystem::GetDiscardedCard(int32_t playerId, int32_t index) const {
  const auto pile = GetAllDiscardedPlayerCards(playerId);
  const auto found =
      std::ranges::find(pile, index, [&](Entity card) { return GetWorld().Get<DiscardedCard>(card).Index; });
  return found == pile.end() ? Entity{} : *found;
}

Entity DiscardedCardsSystem::GetPlayerLastDiscardedCard(int32_t playerId) const {
  auto& world = GetWorld();
  if (const Entity newest = GetDiscardedCard(playerId, 0)) return newest;
  const auto cards = world.GetSystem<PlayerCardsSystem>().GetAllPlayersCards(playerId);
  const auto tribune = std::ranges::find(cards, PersonalityType::Tribune, [&](Entity card) {
    return world.GetBuffer<Personality>(card)[0].PersonalityType;
  });
  return tribune == cards.end() ? Entity{} : *tribune;
}

std::vector<Entity> DiscardedCardsSystem::GetAllDiscardedPlayerCards(int32_t playerId) const {
  auto cards = GetWorld().Entities(engine::With<PlayerID, DiscardedCard>());
  std::erase_if(cards, [&](Entity card) { return GetWorld().Get<PlayerID>(card).Value != playerId; });
  return cards;
}

int32_t DiscardedCardsSystem::GetDiscardedPlayerCardsCount(int32_t playerId) const {
  return static_cast<int32_t>(GetAllDiscardedPlayerCards(playerId).size());
}

void DiscardedCardsSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<DiscardedCardIndexChangedResult>(entity)) return;
  for (const auto& [card, previousIndex] : world.GetBuffer<DiscardedCardIndexChangedResult>(entity)) {
    world.Set(card, DiscardedCard{previousIndex});
  }
}

}  // namespace game
