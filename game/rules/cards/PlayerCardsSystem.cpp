#include "game/rules/cards/PlayerCardsSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

void PlayerCardsSystem::CreateAndSetupAllPlayersCards() {}

std::vector<Entity> PlayerCardsSystem::GetPlayersCardsInHand(int32_t) const {
  return Unimplemented;
}

}  // namespace game
