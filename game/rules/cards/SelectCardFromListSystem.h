#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Choosing one of the offered cards.
class SelectCardFromListSystem : public ActionSystem<SelectCardFromListE, SelectCardFromListA>, public IUndoResult {
public:
  Entity CreateSelectCardFromListExpected(int32_t playerId, const std::vector<Entity>& cardsToSelectFrom,
                                          bool skippable);

  void UndoResult(Entity entity) override;
};

}  // namespace game
