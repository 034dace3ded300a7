#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Taking the good of a Roman castle. Nothing asks for it: once in a turn with a Tribune a player may do it unasked,
/// where one of his colonists stands next to a castle. To decline is to skip with the null castle.
class SelectRomanCastleToGetGoodFromSystem
    : public ActionSystem<SelectRomanCastleToGetGoodFromE, SelectRomanCastleToGetGoodFromA>,
      public ITriggerNewExpectedActionSystem {
public:
  /// A castle between two of the player's colonists is listed twice.
  std::vector<Entity> GetLegalRomanCastlesToGetGoodFrom(int32_t playerId) const;
  /// Whether a castle should be offered: there is one, and room for its good.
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
