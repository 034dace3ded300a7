#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Makes the personality cards.
class CardCreatorSystem : public engine::System {
public:
  std::vector<Entity> GetAllCards() const;
};

}  // namespace game
