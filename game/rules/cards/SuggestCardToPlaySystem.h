#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Suggesting a card to the partner.
class SuggestCardToPlaySystem : public ActionSystem<SuggestCardToPlayE, SuggestCardToPlayA> {
public:
  Entity CreateSuggestCardToPlayExpected(int32_t playerId);
};

}  // namespace game
