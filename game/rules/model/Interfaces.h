#pragma once

#include "engine/world/ComponentType.h"
#include "game/rules/model/Entity.h"

namespace engine {
class Record;
}

namespace game {

struct ActionInfo;

/// The rules of one kind of action. Each system writes the result of its check into the LegalCheck component of the
/// current action, if that is of its kind, and carries out only actions whose LegalCheck is OK.
class IActionSystemBase {
public:
  virtual ~IActionSystemBase() = default;
  virtual void LegalCheck() = 0;
  /// Carries out the current action, and marks it as done. Undo records are written for most of its changes.
  virtual void MakeMove() = 0;
  /// Takes back those changes of MakeMove that have no undo records, if the action is of this kind.
  virtual void Undo(Entity actionEntity) = 0;
  /// The type of the expected component, if the entity is an action of this kind; otherwise no type.
  virtual engine::ComponentType ContainsThisExpected(Entity entity) const = 0;
  /// Appends the answer in the action's entity to an ActionInfo.
  virtual void MoveEntityToActionInfo(Entity moveEntity, ActionInfo& actionInfo) const = 0;
};

/// Interface of systems that react to each action after it was carried out or skipped, while it is still current.
class IAfterActionUpdate {
public:
  virtual ~IAfterActionUpdate() = default;
  virtual void AfterActionUpdate(Entity currentActionEntity) = 0;
};

/// Interface of systems that react when an action has moved to the done list and the next action has become current.
class IAfterCurrentActionChanged {
public:
  virtual ~IAfterCurrentActionChanged() = default;
  virtual void AfterCurrentActionChanged(Entity requester) = 0;
};

/// Interface of the rules of actions that a player may carry out without being asked.
class ITriggerNewExpectedActionSystem {
public:
  virtual ~ITriggerNewExpectedActionSystem() = default;
  virtual bool CanTriggerExpectedForAnAction(const engine::Record& action, int32_t playerId) = 0;
  virtual Entity CreateExpectedForAnAction(const engine::Record& action, int32_t playerId) = 0;
};

/// Interface of systems with undo records of their own. UndoResult has to ignore records of other types.
class IUndoResult {
public:
  virtual ~IUndoResult() = default;
  virtual void UndoResult(Entity entity) = 0;
};

}  // namespace game
