#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of playing a card from the hand, with which every turn begins.
class SelectCardFromHandSystem : public ActionSystem<SelectCardFromHandE, SelectCardFromHandA> {
public:
  /// `personalitySource` is NoType for a player's own turn. For a partner who takes part in it, it is the personality
  /// that allows this.
  Entity CreateSelectCardFromHandExpected(int32_t playerId, PersonalityType personalitySource);

protected:
  void apply(Entity action) override;
};

}  // namespace game
