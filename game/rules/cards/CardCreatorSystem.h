#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

enum class ScoringType : int32_t;

/// Makes the personality cards.
class CardCreatorSystem : public engine::System {
public:
  /// A card in no place yet. A card without a personality is the null entity.
  Entity CreateBaseCardEntity(const std::vector<PersonalityType>& personalityTypes, ScoringType scoringType,
                              const std::vector<GoodTypeWithQuantity>& cardCost);
  /// A card that a player starts with. It costs nothing.
  Entity CreateBaseCardEntity(PersonalityType personalityType, int32_t playerId);
  Entity CreateNonDiplomatCardInBank(PersonalityType personalityType, int32_t deckIndex);
  /// Whom a card with these personalities is dedicated to. The Diplomats of the bank differ.
  static ScoringType GodOf(const std::vector<PersonalityType>& personalityTypes);
  /// What such a card costs in the bank.
  static std::vector<GoodTypeWithQuantity> CostOf(PersonalityType personalityType);
  /// A card of which the player may choose the side to use.
  Entity CreateMultiplePersonalityCardInBank(const std::vector<PersonalityType>& personalityTypes, int32_t deckIndex);
  /// The Diplomats are dedicated to different gods.
  Entity CreateDiplomatCardInBank(ScoringType scoringType, GoodType cost, int32_t deckIndex);

  std::vector<Entity> GetAllCards() const;

private:
  Entity addToDeck(Entity card, int32_t deckIndex);
};

}  // namespace game
