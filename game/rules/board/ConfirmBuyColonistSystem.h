#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// An action without a choice that makes the game show the bought colonist before it goes on.
class ConfirmBuyColonistSystem : public ActionSystem<ConfirmBuyColonistE, ConfirmBuyColonistA> {
public:
  Entity CreateConfirmBuyColonistsExpected(int32_t playerId);
};

}  // namespace game
