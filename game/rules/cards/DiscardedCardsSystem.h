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
  /// How many cards went back.
  int32_t ReturnAllPlayersCardsToHand(Entity requester, int32_t playerId);

  /// The player's Tribune while his pile is empty.
  Entity GetPlayerLastDiscardedCard(int32_t playerId) const;
  /// The player's card at this place of his pile, or null.
  Entity GetDiscardedCard(int32_t playerId, int32_t index) const;
  /// In the order in which the cards were made.
  std::vector<Entity> GetAllDiscardedPlayerCards(int32_t playerId) const;
  int32_t GetDiscardedPlayerCardsCount(int32_t playerId) const;

  void UndoResult(Entity entity) override;

private:
  /// Moves the player's discarded cards from this index on by so many places, and records where they were.
  void moveCards(Entity requester, int32_t playerId, int32_t firstIndex, int32_t places, bool addResult);
};

}  // namespace game
