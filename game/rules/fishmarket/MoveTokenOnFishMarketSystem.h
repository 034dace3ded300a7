#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of moving the token round the fish market, by at most one full round per turn. Within a turn, a player
/// can't stop on a spot that he has already used or passed.
class MoveTokenOnFishMarketSystem : public ActionSystem<MoveTokenOnFishMarketE, MoveTokenOnFishMarketA>,
                                    public IUndoResult {
public:
  Entity CreateNewMoveTokenOnMarketEntity(int32_t playerId);
  ActionStatus IsMoveTokenActionLegal(int32_t playerId, int32_t targetIndex) const;
  bool AnyFishMarketActionWasDoneThisTurn(int32_t playerId) const { return !movesThisTurn(playerId).empty(); }
  /// Whether this player has already moved his token, or skipped this move, in the turn that he shares with his
  /// partner.
  bool IsFishActionAlreadyDoneByATeamMember(int32_t teamMemberId) const;

  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  /// The player's moves in this turn, newest first.
  std::vector<MoveTokenOnFishMarketA> movesThisTurn(int32_t playerId) const;
};

}  // namespace game
