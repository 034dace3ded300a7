#include "game/rules/cards/CardCreatorSystem.h"

#include "game/rules/model/Unimplemented.h"

namespace game {

std::vector<Entity> CardCreatorSystem::GetAllCards() const {
  return Unimplemented;
}

}  // namespace game
