#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of taking the good of a Roman castle. The action isn't in the expected list, because a player may carry
/// it out without being asked: once in a turn with a Tribune, if one of his colonists is next to a castle. To decline,
/// he skips the action, with the null entity as castle.
class SelectRomanCastleToGetGoodFromSystem
    : public ActionSystem<SelectRomanCastleToGetGoodFromE, SelectRomanCastleToGetGoodFromA>,
      public ITriggerNewExpectedActionSystem {
public:
  /// The castles next to the player's colonists. A castle next to two colonists is listed twice.
  std::vector<Entity> GetLegalRomanCastlesToGetGoodFrom(int32_t playerId) const;
  /// Whether the action should be offered: there is a legal castle, and space for its good.
  bool CanSelectRomanCastleActionBeDoneNow(int32_t playerId) const;

  bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) override;
  Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  bool hasRightToCastle(int32_t playerId) const;
  int32_t& quantityIn(Entity action);
};

}  // namespace game
