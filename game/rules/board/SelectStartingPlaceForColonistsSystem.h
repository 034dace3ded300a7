#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action by which the second member of a team chooses the city where his colonists start.
class SelectStartingPlaceForColonistsSystem
    : public ActionSystem<SelectStartingPlaceForColonistsE, SelectStartingPlaceForColonistsA> {
public:
  struct Colonists {
    int32_t Land, Sea;
  };

  Entity CreateSelectStartingPlaceForColonistsExpected(int32_t playerId, const std::vector<Entity>& legalPlaces);
  /// How many colonists of each kind the city receives.
  Colonists HowManyColonistsCanBePlaced(Entity cityEntity) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
