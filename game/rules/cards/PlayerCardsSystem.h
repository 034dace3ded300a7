#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The players' cards: starting hands, cards in hand.
class PlayerCardsSystem : public engine::System {
public:
  void CreateAndSetupAllPlayersCards();
  std::vector<Entity> GetPlayersCardsInHand(int32_t playerId) const;
};

}  // namespace game
