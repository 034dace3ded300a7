#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Moving the token round the fish market.
class MoveTokenOnFishMarketSystem : public ActionSystem<MoveTokenOnFishMarketE, MoveTokenOnFishMarketA>,
                                    public IUndoResult {
public:
  Entity CreateNewMoveTokenOnMarketEntity(int32_t playerId);
  bool IsFishActionAlreadyDoneByATeamMember(int32_t teamMemberId) const;

  void UndoResult(Entity entity) override;
};

}  // namespace game
