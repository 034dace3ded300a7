#pragma once

#include "engine/world/World.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Passes the turn to the next player, and in team play the team's turn ("big turn") to the next team.
class PlayersOrderSystem : public engine::System {
public:
  void AssignCurrentPlayerTagToFirstPlayer(const RulesDataContainer& rules);
  void PassCurentPlayerTag(Entity requester, int32_t playerId);
  void PassBigTurnOwnerTag(Entity requester, int32_t playerId);
  void PassCurrentPlayerTagToNextPlayer(Entity requester);
  bool IsCurrentPlayerLastPlayerInRound() const;

private:
  template <typename Tag>
  void pass(Entity requester, int32_t playerId);
};

}  // namespace game
