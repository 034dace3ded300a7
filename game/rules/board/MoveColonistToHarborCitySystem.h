#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// A ship that still waits at sea sails into a harbour, once its player has a house in one.
class MoveColonistToHarborCitySystem : public ActionSystem<MoveColonistToHarborCityE, MoveColonistToHarborCityA> {
public:
  Entity CreateMoveColonistToHarboCityExpected(int32_t playerId, bool skippable);
  bool IsThisActionPossible(int32_t playerId, ColonistType colonistType) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  Entity startOf(int32_t playerId, ColonistType colonistType) const;
};

}  // namespace game
