#pragma once

#include <vector>

#include "game/foundation/RulesDataContainer.h"

namespace engine {
class World;
}

namespace game {

class IActionSystemBase;
class IAfterActionUpdate;
class IAfterCurrentActionChanged;
class ITriggerNewExpectedActionSystem;
class IUndoResult;

/// The systems that take part in each step of a move. The order of each list is part of the rules.
struct RuleSystems {
  RuleSystems() = default;
  RuleSystems(engine::World& world, const RulesDataContainer& rules);

  std::vector<IActionSystemBase*> Actions;
  std::vector<IAfterActionUpdate*> AfterAction;
  std::vector<IAfterCurrentActionChanged*> AfterCurrentActionChanged;
  std::vector<ITriggerNewExpectedActionSystem*> Triggers;
  std::vector<IUndoResult*> UndoResults;
};

}  // namespace game
