#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Shows the bought colonist before the game goes on.
class ConfirmBuyColonistSystem : public ActionSystem<ConfirmBuyColonistE, ConfirmBuyColonistA> {
public:
  Entity CreateConfirmBuyColonistsExpected(int32_t playerId);
};

}  // namespace game
