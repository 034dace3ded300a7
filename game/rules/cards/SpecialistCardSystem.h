#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of Mason, Farmer, Smith, Vintner and Weaver: one good from each of the player's cities that produces it.
class SpecialistCardSystem : public ActionSystem<ProduceGoodInAllCitiesE, ProduceGoodInAllCitiesA> {
public:
  Entity CreateSpecialistCardExpected(int32_t playerId, GoodType goodType);
  /// Whether the player has a city for this specialist. Without one, the card can be played but brings nothing.
  bool CanPlaySpecialist(int32_t currentPlayer, PersonalityType personality) const;

protected:
  void apply(Entity action) override;
};

}  // namespace game
