#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Moves one colonist along a route. While steps are left, the next move follows; the player skips it to stop.
class MoveColonistsSystem : public ActionSystem<MoveColonistsE, MoveColonistsA, MoveData> {
public:
  Entity GetNewMoveColonistsExpected(int32_t playerId, PersonalityType source);
  /// The steps that the player has spent in his newest movement.
  int32_t GetDoneMoves(int32_t playerId) const;
  /// Whether a player's colonist may cross a place on his way to another one.
  bool MayPass(Entity place, ColonistType colonistType, int32_t playerId) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  std::vector<Entity> route(Entity action) const;
  int32_t moveLength(Entity action) const;
  int32_t movesLeft(int32_t playerId) const;
};

}  // namespace game
