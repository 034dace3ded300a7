#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Moving the token round the fish market, at most one full round a turn. No spot is used twice in a turn, and none
/// that was passed.
class MoveTokenOnFishMarketSystem : public ActionSystem<MoveTokenOnFishMarketE, MoveTokenOnFishMarketA>,
                                    public IUndoResult {
public:
  Entity CreateNewMoveTokenOnMarketEntity(int32_t playerId);
  ActionStatus IsMoveTokenActionLegal(int32_t playerId, int32_t targetIndex) const;
  bool AnyFishMarketActionWasDoneThisTurn(int32_t playerId) const { return !movesThisTurn(playerId).empty(); }
  /// Whether he has already had his move, made or skipped, in the turn that he shares with his partner.
  bool IsFishActionAlreadyDoneByATeamMember(int32_t teamMemberId) const;

  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  /// Newest first.
  std::vector<MoveTokenOnFishMarketA> movesThisTurn(int32_t playerId) const;
};

}  // namespace game
