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
  /// The highest place in the row from which the player can take a tile for the cards that he has returned; -1 if there
  /// is none. If no tile lies up to this place, he isn't asked.
  int32_t GetReach(Entity choice) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
