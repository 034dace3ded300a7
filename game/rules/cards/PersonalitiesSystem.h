#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// What playing each personality lays out, and which personalities were played.
class PersonalitiesSystem : public engine::System {
public:
  std::vector<Entity> CreateActionEntitiesForPersonality(Entity requester, int32_t playerId,
                                                         PersonalityType personalityType, bool addResultIfNeeded,
                                                         bool asPartnerInTeamPlay);
  PersonalityType GetLastSelectedPersonality() const;
  PersonalityType GetLastSelectedPersonality(int32_t playerId) const;
  PersonalityType GetPersonalitySelectedThisTurn(int32_t playerId) const;
};

}  // namespace game
