#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Diplomat: playing what lies on another player's discard pile.
class PlayOtherPlayerDiscardedCardSystem
    : public ActionSystem<PlayOtherPlayerDiscardedCardE, PlayOtherPlayerDiscardedCardA> {
public:
  Entity CreateSelectCardFromListExpected(int32_t playerId);
};

}  // namespace game
