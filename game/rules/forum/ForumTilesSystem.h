#pragma once

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The forum tiles: the row on offer, who owns which, and when they act.
class ForumTilesSystem : public engine::System,
                         public IUndoResult,
                         public IAfterActionUpdate,
                         public IAfterCurrentActionChanged {
public:
  void CreateAllForumTiles();
  void InitActionsAtBegginingOfTheGame();
  void ShiftForumTilesIndexes(Entity requester, bool addResult);
  bool HasPlayerTile(int32_t playerId, ForumTileType type) const;
  bool WasForumTilePlayedInThisTurn(ForumTileType type, int32_t playerId) const;
  int32_t GetBonusPointsFromForumTiles(int32_t playerId) const;

  void UndoResult(Entity entity) override;
  void AfterActionUpdate(Entity currentActionEntity) override;
  void AfterCurrentActionChanged(Entity requester) override;
};

}  // namespace game
