#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of playing a card from the hand, with which every turn begins.
class SelectCardFromHandSystem : public ActionSystem<SelectCardFromHandE, SelectCardFromHandA> {
public:
  /// Creates the action for a player. In his own turn, `personalitySource` is NoType. If he takes part in his partner's
  /// turn, it is the personality that allows this.
  Entity CreateSelectCardFromHandExpected(int32_t playerId, PersonalityType personalitySource);

protected:
  void apply(Entity action) override;
};

}  // namespace game
