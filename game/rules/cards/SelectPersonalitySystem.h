#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing a personality of a card, which creates the actions that this personality grants.
class SelectPersonalitySystem : public ActionSystem<SelectPersonalityE, SelectPersonalityA> {
public:
  Entity CreateSelectPersonalityExpected(int32_t playerId,
                                         const std::vector<PersonalityType>& personalitiesToChooseFrom);
  /// Creates the choice between all personalities of a card.
  Entity CreateSelectPersonalityExpected(int32_t playerId, Entity card);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  void countArchitects(Entity action, PersonalityType selected);
};

}  // namespace game
