#pragma once

#include "engine/world/ComponentType.h"
#include "game/rules/model/Entity.h"

namespace engine {
class Record;
}

namespace game {

struct ActionInfo;

/// The rules of one kind of action. A verdict travels only in the LegalCheck of the action's entity: a rule writes it
/// there for the current action of its own kind, and acts only on an action that holds OK.
class IActionSystemBase {
public:
  virtual ~IActionSystemBase() = default;
  virtual void LegalCheck() = 0;
  /// Applies the current action, records every change on it, and marks it as done.
  virtual void MakeMove() = 0;
  /// Takes back what MakeMove did without a record, if the action is of this kind.
  virtual void Undo(Entity actionEntity) = 0;
  /// The expected component that makes an action one of this kind, or no type for any other entity.
  virtual engine::ComponentType ContainsThisExpected(Entity entity) const = 0;
  /// Appends the answer that the action holds.
  virtual void MoveEntityToActionInfo(Entity moveEntity, ActionInfo& actionInfo) const = 0;
};

/// Acts after each action that was applied or skipped, while it is still the current one.
class IAfterActionUpdate {
public:
  virtual ~IAfterActionUpdate() = default;
  virtual void AfterActionUpdate(Entity currentActionEntity) = 0;
};

/// Acts once the action stands in the done list and the next one is current.
class IAfterCurrentActionChanged {
public:
  virtual ~IAfterCurrentActionChanged() = default;
  virtual void AfterCurrentActionChanged(Entity requester) = 0;
};

/// Lets a player answer with an action that nothing has asked for.
class ITriggerNewExpectedActionSystem {
public:
  virtual ~ITriggerNewExpectedActionSystem() = default;
  virtual bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) = 0;
  virtual Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) = 0;
};

/// Takes back the undo records of the kinds that it writes, and ignores all others.
class IUndoResult {
public:
  virtual ~IUndoResult() = default;
  virtual void UndoResult(Entity entity) = 0;
};

}  // namespace game
