#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The actions that each personality grants, and which personalities were played.
class PersonalitiesSystem : public engine::System {
public:
  /// Creates the actions that a personality grants, in the order in which they are to be answered. The caller adds them
  /// to the timeline. A partner who takes part in another player's turn gets fewer of them.
  std::vector<Entity> CreateActionEntitiesForPersonality(Entity requester, int32_t playerId,
                                                         PersonalityType personalityType, bool asPartnerInTeamPlay);

  /// The personalities of a card; empty for other entities.
  std::vector<PersonalityType> GetPersonalities(Entity card) const;
  /// The personality after which a card is named.
  PersonalityType GetFirstPersonality(Entity card) const;

  // The personality that was chosen last: by any player, or by the given one.
  PersonalityType GetLastSelectedPersonality() const;
  PersonalityType GetLastSelectedPersonality(int32_t playerId) const;
  std::vector<PersonalityType> GetLastPersonalitiesToChooseFrom() const;
  /// The personality that the player has chosen since a card was last played from a hand.
  PersonalityType GetPersonalitySelectedThisTurn(int32_t playerId) const;
};

}  // namespace game
