#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Playing a card from the hand: the start of every turn.
class SelectCardFromHandSystem : public ActionSystem<SelectCardFromHandE, SelectCardFromHandA> {
public:
  /// The personality is that with which a partner takes part in a team's turn; NoType in a turn of one's own.
  Entity CreateSelectCardFromHandExpected(int32_t playerId, PersonalityType personalitySource);

protected:
  void apply(Entity action) override;
};

}  // namespace game
