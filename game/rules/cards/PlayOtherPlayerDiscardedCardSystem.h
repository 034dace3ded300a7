#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Diplomat: playing what lies on another player's discard pile.
class PlayOtherPlayerDiscardedCardSystem
    : public ActionSystem<PlayOtherPlayerDiscardedCardE, PlayOtherPlayerDiscardedCardA> {
public:
  Entity CreateSelectCardFromListExpected(int32_t playerId);
  std::vector<Entity> GetCardsThatPlayerCanChooseFrom(int32_t playerId) const;
  /// Whether any card is left to copy: another Diplomat is on offer, but refused.
  bool WillBePlayOtherPlayerDiscardedCardLegal(int32_t currentPlayerId) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
