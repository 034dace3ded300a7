#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

enum class ScoringType : int32_t;

/// Creates the personality cards.
class CardCreatorSystem : public engine::System {
public:
  /// Creates a card that isn't in a hand, a pile or the bank yet. Returns the null entity if `personalityTypes` is
  /// empty.
  Entity CreateBaseCardEntity(const std::vector<PersonalityType>& personalityTypes, ScoringType scoringType,
                              const std::vector<GoodTypeWithQuantity>& cardCost);
  /// Creates a starting card of a player, which costs nothing.
  Entity CreateBaseCardEntity(PersonalityType personalityType, int32_t playerId);
  Entity CreateNonDiplomatCardInBank(PersonalityType personalityType, int32_t deckIndex);
  /// The god to whom a card with these personalities is dedicated. The Diplomats of the bank have different gods (see
  /// CreateDiplomatCardInBank).
  static ScoringType GodOf(const std::vector<PersonalityType>& personalityTypes);
  /// The price of a bank card with this personality, without the surcharge of its slot.
  static std::vector<GoodTypeWithQuantity> CostOf(PersonalityType personalityType);
  /// Creates a card with several personalities, of which its player chooses one.
  Entity CreateMultiplePersonalityCardInBank(const std::vector<PersonalityType>& personalityTypes, int32_t deckIndex);
  /// Creates a Diplomat, whose god and cost differ from card to card.
  Entity CreateDiplomatCardInBank(ScoringType scoringType, GoodType cost, int32_t deckIndex);

  std::vector<Entity> GetAllCards() const;

private:
  Entity addToDeck(Entity card, int32_t deckIndex);
};

}  // namespace game
