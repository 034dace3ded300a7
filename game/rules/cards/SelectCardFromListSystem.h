#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing one of the offered cards: one's own to play, or another player's for the Diplomat to copy.
class SelectCardFromListSystem : public ActionSystem<SelectCardFromListE, SelectCardFromListA>, public IUndoResult {
public:
  /// The source is the expected component of the action that the choice belongs to.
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
