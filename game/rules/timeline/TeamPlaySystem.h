#pragma once

#include "engine/world/System.h"

namespace game {

/// Starts a game of teams: the second member of each team chooses where his colonists begin.
class TeamPlaySystem : public engine::System {
public:
  void InitActionsAtBegginingOfTheGame();
};

}  // namespace game
