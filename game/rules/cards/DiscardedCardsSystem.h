#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The players' discard piles, newest card first.
class DiscardedCardsSystem : public engine::System, public IUndoResult {
public:
  void MarkCardAsDiscarded(Entity requester, Entity cardEntity, bool addResult);
  void ReturnSpecificCardToHand(Entity requester, Entity card, int32_t playerId);
  int32_t ReturnAllPlayersCardsToHand(Entity requester, int32_t playerId);
  Entity GetPlayerLastDiscardedCard(int32_t playerId) const;
  std::vector<Entity> GetAllDiscardedPlayerCards(int32_t playerId) const;
  int32_t GetDiscardedPlayerCardsCount(int32_t playerId) const;

  void UndoResult(Entity entity) override;
};

}  // namespace game
