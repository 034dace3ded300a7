#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing the first forum tile at the start of a game.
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
