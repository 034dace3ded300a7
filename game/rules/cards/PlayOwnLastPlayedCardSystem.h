#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Magister: playing one's own last card again.
class PlayOwnLastPlayedCardSystem : public ActionSystem<PlayOwnLastPlayedCardE, PlayOwnLastPlayedCardA> {
public:
  Entity CreatePlayOwnLastPlayedCardExpected(int32_t playerId);
  Entity GetLastPlayedCardOfPlayer(int32_t playerId) const;
};

}  // namespace game
