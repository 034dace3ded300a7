#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Tribune: taking all discarded cards back to hand.
class ReturnCardsToHandSystem : public ActionSystem<ReturnCardsToHandE, ReturnCardsToHandA> {
public:
  Entity CreateNewReturnCardsToHandExpected(int32_t playerId);
};

}  // namespace game
