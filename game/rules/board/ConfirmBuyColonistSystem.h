#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// An action without a choice that lets the player see the bought colonist before the next action begins.
class ConfirmBuyColonistSystem : public ActionSystem<ConfirmBuyColonistE, ConfirmBuyColonistA> {
public:
  Entity CreateConfirmBuyColonistsExpected(int32_t playerId);
};

}  // namespace game
