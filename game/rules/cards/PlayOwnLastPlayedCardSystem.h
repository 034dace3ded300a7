#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of the Magister: playing one's own last card again.
class PlayOwnLastPlayedCardSystem : public ActionSystem<PlayOwnLastPlayedCardE, PlayOwnLastPlayedCardA> {
public:
  static constexpr PersonalityType NotLegalPersonality = PersonalityType::Senator;

  Entity CreatePlayOwnLastPlayedCardExpected(int32_t playerId);
  /// The card that the player played before the Magister, or null.
  Entity GetLastPlayedCardOfPlayer(int32_t playerId) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
