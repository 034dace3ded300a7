#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Zerevod: suggesting a card to the partner. It binds nobody; the partner reads it in the done action.
class SuggestCardToPlaySystem : public ActionSystem<SuggestCardToPlayE, SuggestCardToPlayA> {
public:
  Entity CreateSuggestCardToPlayExpected(int32_t playerId);

protected:
  ActionStatus judge(Entity action) override;
};

}  // namespace game
