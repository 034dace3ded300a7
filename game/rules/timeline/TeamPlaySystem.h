#pragma once

#include "engine/world/System.h"

namespace game {

/// The start of a team game: creates the action after which the second member of each team chooses where his colonists
/// start.
class TeamPlaySystem : public engine::System {
public:
  void InitActionsAtBegginingOfTheGame();
};

}  // namespace game
