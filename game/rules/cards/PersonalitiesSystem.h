#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

/// What playing each personality lays out, and which personalities were played.
class PersonalitiesSystem : public engine::System {
public:
  /// The actions that a personality grants, in the order in which they are to be answered. They stand outside the
  /// timeline. A partner in team play, who takes part in another player's turn, is granted less.
  std::vector<Entity> CreateActionEntitiesForPersonality(Entity requester, int32_t playerId,
                                                         PersonalityType personalityType, bool asPartnerInTeamPlay);

  /// The sides of a card; none for anything else.
  std::vector<PersonalityType> GetPersonalities(Entity card) const;
  /// What names a card.
  PersonalityType GetFirstPersonality(Entity card) const;

  // Which personalities were chosen: by anyone, or by one player.
  PersonalityType GetLastSelectedPersonality() const;
  PersonalityType GetLastSelectedPersonality(int32_t playerId) const;
  std::vector<PersonalityType> GetLastPersonalitiesToChooseFrom() const;
  /// Since the newest card from a hand.
  PersonalityType GetPersonalitySelectedThisTurn(int32_t playerId) const;
};

}  // namespace game
