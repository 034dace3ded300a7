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

/// The systems that the road of a move asks, each list in the order of asking. The orders are part of the rules.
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
