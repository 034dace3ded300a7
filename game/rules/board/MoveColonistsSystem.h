#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of moving one colonist along a route. While steps are left, another such action follows, which the player
/// can skip.
class MoveColonistsSystem : public ActionSystem<MoveColonistsE, MoveColonistsA, MoveData> {
public:
  Entity GetNewMoveColonistsExpected(int32_t playerId, PersonalityType source);
  /// The number of steps that the player has used in his newest movement.
  int32_t GetDoneMoves(int32_t playerId) const;
  /// Whether a player's colonist may pass through a place.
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
