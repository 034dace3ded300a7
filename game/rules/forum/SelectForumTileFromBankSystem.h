#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of taking a forum tile from the row.
class SelectForumTileFromBankSystem : public ActionSystem<SelectForumTileFromBankE, SelectForumTileFromBankA> {
public:
  Entity CreateSelectForumTileFormBankExpected(int32_t playerId, int32_t maxTileIndex, int32_t discardedCards);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
