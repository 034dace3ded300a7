#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Zerevod: suggesting a card to the partner. It binds nobody; the partner reads it in the done action.
class SuggestCardToPlaySystem : public ActionSystem<SuggestCardToPlayE, SuggestCardToPlayA> {
public:
  Entity CreateSuggestCardToPlayExpected(int32_t playerId);
  /// The card that his partner suggests to whoever starts his turn, or chooses a card, with this action. Null for none.
  Entity GetSuggestionFor(Entity action) const;

protected:
  ActionStatus judge(Entity action) override;
};

}  // namespace game
