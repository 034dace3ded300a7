#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of buying a colonist and placing him in one of the offered cities. The payments follow as separate
/// actions.
class BuyColonistSystem : public ActionSystem<BuyColonistE, BuyColonistA> {
public:
  Entity CreateBuyColonistExpected(int32_t playerId, const std::vector<Entity>& legalPlaces,
                                   PersonalityType sourcePersonality, bool canBeSkipped);
  static std::vector<GoodTypeWithQuantity> GetCostForPlacingColonist();
  ActionStatus CanPlayerAffordToPlaceNewColonist(Entity expectedEntity, ColonistType colonistType, int32_t playerId,
                                                 int32_t colonistsCount) const;
  /// The types of colonists that the player has in his storehouse and could place here.
  ColonistType GetColonistsFor(int32_t playerId, Entity place) const;
  /// The colonists that the current player has bought with his present card, oldest first.
  /// `ignorePubliusColonist` leaves out the colonist of the forum tile Publius.
  std::vector<BuyColonistA> GetLastBoughtColonists(bool ignorePubliusColonist) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
