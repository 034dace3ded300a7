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
  /// Puts all discarded cards of the player back into his hand. Returns their number.
  int32_t ReturnAllPlayersCardsToHand(Entity requester, int32_t playerId);

  /// The newest card of the player's discard pile, or his Tribune while the pile is empty.
  Entity GetPlayerLastDiscardedCard(int32_t playerId) const;
  /// The player's card at this position of his discard pile, or null.
  Entity GetDiscardedCard(int32_t playerId, int32_t index) const;
  /// The player's discarded cards, in the order of their creation.
  std::vector<Entity> GetAllDiscardedPlayerCards(int32_t playerId) const;
  int32_t GetDiscardedPlayerCardsCount(int32_t playerId) const;

  void UndoResult(Entity entity) override;

private:
  /// Moves the player's discarded cards from `firstIndex` on by `places`, and records their old positions.
  void moveCards(Entity requester, int32_t playerId, int32_t firstIndex, int32_t places, bool addResult);
};

}  // namespace game
