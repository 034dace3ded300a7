#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing one of several cards: either a card of one's own to play, or another player's card to copy
/// with the Diplomat.
class SelectCardFromListSystem : public ActionSystem<SelectCardFromListE, SelectCardFromListA>, public IUndoResult {
public:
  /// Creates a choice between these cards. `source` tells for which action the player chooses: it is the type of that
  /// action's expected component.
  Entity CreateSelectCardFromListExpected(int32_t playerId, const std::vector<Entity>& cardsToSelectFrom,
                                          engine::ComponentType source);

  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  void noteCopiedCard(Entity action, Entity card);
};

}  // namespace game
