#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of the card Zerevod: suggesting a card to the partner. The partner sees the suggestion, but may play
/// another card.
class SuggestCardToPlaySystem : public ActionSystem<SuggestCardToPlayE, SuggestCardToPlayA> {
public:
  Entity CreateSuggestCardToPlayExpected(int32_t playerId);
  /// The card that the partner has suggested, or null. `action` is the action with which the player chooses a card.
  Entity GetSuggestionFor(Entity action) const;

protected:
  ActionStatus judge(Entity action) override;
};

}  // namespace game
