#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing the first forum tile.
class SelectForumTileTypeFromListSystem
    : public ActionSystem<SelectForumTileTypeFromListE, SelectForumTileTypeFromListA> {
public:
  Entity CreateSelectForumTileFromListExpected(int32_t playerId,
                                               const std::vector<ForumTileType>& forumTilesToChooseFrom);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
