#include "game/rules/forum/LuciusFlaviusSystem.h"

#include <algorithm>

#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Results.h"

namespace game {

std::vector<Entity> LuciusFlaviusSystem::GetLegalCardsToChooseFromFromBank(int32_t playerId) const {
  auto& world = GetWorld();
  if (!world.GetSystem<ForumTilesSystem>().HasPlayerTile(playerId, ForumTileType::LuciusFlavius)) return {};
  auto cards = world.GetSystem<CardBankSystem>().GetAllCardsFromBank(false);
  std::erase_if(cards, [&](Entity card) {
    return std::ranges::all_of(world.GetBuffer<Personality>(card), [](Personality personality) {
      return personality.PersonalityType == PersonalityType::Tribune ||
             personality.PersonalityType == PersonalityType::Diplomat;
    });
  });
  return cards;
}

void LuciusFlaviusSystem::AfterActionUpdate(Entity currentAction, int32_t ownerId) {
  auto& world = GetWorld();
  for (const Entity choice : pending<SelectCardFromListE>()) {
    if (world.Get<PlayerID>(choice).Value != ownerId || !world.Has<OtherActionSource>(choice)) continue;
    if (world.Get<OtherActionSource>(choice).ActionType !=
        engine::ComponentTypes::Of<PlayOtherPlayerDiscardedCardE>()) {
      continue;
    }
    // The choice may already offer these cards, if the player did something else before he answered it.
    const auto offered = world.GetBuffer<SelectCardFromListE>(choice);
    auto cards = GetLegalCardsToChooseFromFromBank(ownerId);
    std::erase_if(cards, [&](Entity card) {
      return std::ranges::find(offered, card, &SelectCardFromListE::Card) != offered.end();
    });
    if (cards.empty()) continue;
    for (const Entity card : cards) offered.Add({card});
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(
        currentAction, LuciusFlaviusModificationResult{static_cast<int32_t>(cards.size()), choice});
  }
}

void LuciusFlaviusSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<LuciusFlaviusModificationResult>(entity)) return;
  const auto [count, choice] = world.Get<LuciusFlaviusModificationResult>(entity);
  if (!world.Has<SelectCardFromListE>(choice)) return;
  const auto offered = world.GetBuffer<SelectCardFromListE>(choice);
  for (int32_t i = 0; i < count; ++i) offered.RemoveAt(offered.Length() - 1);
}

}  // namespace game
