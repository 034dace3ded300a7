#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that begins the partner's half of a team's turn. The partner then plays a personality of the card that
/// the other player has played.
class StartTurnAsAPartnerSystem : public ActionSystem<StartTurnAsAPartnerE, StartTurnAsAPartnerA> {
public:
  Entity CreateNewStartTurnAsAPartnerExpected(int32_t playerId, PersonalityType personalityType);

protected:
  void apply(Entity action) override;
};

}  // namespace game
