#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The players' cards. Lists are in the order of creation.
class PlayerCardsSystem : public engine::System {
public:
  void CreateAndSetupAllPlayersCards();

  std::vector<Entity> GetPlayersCardsInHand(int32_t playerId) const;
  std::vector<Entity> GetDiscardedPlayersCards(int32_t playerId) const;
  std::vector<Entity> GetAllPlayersCards(int32_t playerId) const;

  struct CardsCount {
    int32_t InHand, Total;
  };
  CardsCount GetPlayersCardsCount(int32_t playerId) const;

private:
  std::vector<PersonalityType> startingHandOf(int32_t playerId) const;
};

}  // namespace game
