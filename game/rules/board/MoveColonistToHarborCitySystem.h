#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that moves a ship which still waits at sea into a harbour city, once its player has a house there.
class MoveColonistToHarborCitySystem : public ActionSystem<MoveColonistToHarborCityE, MoveColonistToHarborCityA> {
public:
  Entity CreateMoveColonistToHarboCityExpected(int32_t playerId, bool skippable);  // Misspelt: Harbor.
  bool IsThisActionPossible(int32_t playerId, ColonistType colonistType) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  Entity startOf(int32_t playerId, ColonistType colonistType) const;
};

}  // namespace game
