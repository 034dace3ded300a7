#include "game/rules/cards/DiscardedCardsSystem.h"

#include <algorithm>

#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/Row.h"

namespace game {
namespace {

using Pile = Row<DiscardedCard, DiscardedCardIndexChangedResult>;

}  // namespace

void DiscardedCardsSystem::moveCards(Entity requester, int32_t playerId, int32_t firstIndex, int32_t places,
                                     bool addResult) {
  const auto next = [&](int32_t index) { return index < firstIndex ? std::nullopt : std::optional(index + places); };
  Pile(GetWorld()).Move(requester, GetAllDiscardedPlayerCards(playerId), next, addResult);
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
  Pile(GetWorld()).Undo(entity);
}

}  // namespace game
