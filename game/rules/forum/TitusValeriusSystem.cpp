#include "game/rules/forum/TitusValeriusSystem.h"

#include <algorithm>

#include "game/rules/goods/ExchangeGoodsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/SourcesSystem.h"

namespace game {

void TitusValeriusSystem::AfterActionUpdate(Entity currentAction, int32_t ownerId) {
  auto& world = GetWorld();
  auto& timeline = world.GetSystem<TimelineSystem>();
  if (!opensExchange(currentAction, ownerId)) return;

  const auto& storehouses = world.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(ownerId);
  if (storehouses.GetGoodCount(storehouse) == storehouses.GetGoodCount(storehouse, GoodType::SALT)) return;

  const auto purchases = timeline.GetExpectedEntitiesOfType<BuyColonistE>(ownerId);
  const auto tribunes = std::ranges::find_if(purchases, [&](Entity purchase) {
    return world.GetSystem<SourcesSystem>().ContainsPersonalitySource(purchase, PersonalityType::Tribune);
  });
  if (tribunes == purchases.end()) return;
  const Entity exchange =
      world.GetSystem<ExchangeGoodsSystem>().CreateExchangeGoodsExpected(ownerId, GoodType::SALT, GoodType::ANY, 1);
  world.Put(exchange, ForumTileSource{ForumTileType::TitusValerius});
  timeline.ModifyExpected(currentAction, exchange, TimelineModificationType::Insert,
                          timeline.GetExpectedIndex(*tribunes), true);
}

/// Whether an exchange may be offered to the owner after this action. These actions allow it: the return of cards with
/// a Tribune, the start of a turn as the partner of a Tribune, and, while no exchange is pending, the choice of a forum
/// tile, even of this tile.
bool TitusValeriusSystem::opensExchange(Entity action, int32_t ownerId) const {
  const auto& world = GetWorld();
  if (world.Has<OtherPlayerActionTarget>(action) &&
      world.Get<OtherPlayerActionTarget>(action).OtherPlayerID != ownerId) {
    return false;
  }
  if (world.Has<ReturnCardsToHandE>(action)) return true;
  if (world.Has<StartTurnAsAPartnerE>(action)) {
    return world.Get<StartTurnAsAPartnerE>(action).PersonalityTypeToPlay == PersonalityType::Tribune;
  }
  if (!world.Has<SelectForumTileFromBankE>(action)) return false;
  const auto exchanges = GetWorld().GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<ExchangeGoodsE>(ownerId);
  return std::ranges::none_of(exchanges, [&](Entity exchange) {
    return GetWorld().GetSystem<SourcesSystem>().GetForumTileSource(exchange) == ForumTileType::TitusValerius;
  });
}

}  // namespace game
