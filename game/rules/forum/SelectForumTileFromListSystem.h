#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of choosing one of several forum tiles.
class SelectForumTileFromListSystem : public ActionSystem<SelectForumTileFromListE, SelectForumTileFromListA> {
public:
  Entity CreateSelectForumTileFromListExpected(int32_t playerId, const std::vector<Entity>& forumTilesToChooseFrom);

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
