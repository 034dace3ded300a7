#pragma once

#include <functional>

#include "kit/framework/records/ActionStatus_core.h"
#include "kit/framework/records/BuiltInActions.h"

// Every kind of action has systems that know its rules. They belong to one model.

namespace game {

class GameModel_core;

/// What a player may do now: what the timeline expects of him, and what systems add. Each entry is shared with the
/// timeline, and stays whole for whoever keeps the list.
using ExpectedActionsList = std::vector<std::shared_ptr<ExpectedActionData_core>>;

/// Adds to the lists of what players may do, or takes from them.
class ExpectedActionsSystem_core : public Entity_core {
public:
  explicit ExpectedActionsSystem_core(GameModel_core& gameModel) : gameModel(gameModel) {}
  virtual ~ExpectedActionsSystem_core() = default;

  /// True when it has changed the list: then all systems are asked again.
  virtual Boolean_core UpdateExpectedActionsList(ExpectedActionsList& eadList) = 0;
  /// Updates where nobody has said it. A system that never does is not asked.
  ExpectedActionListUpdatingBehaviour_core GetUpdateBehaviour() const;

protected:
  void setUpdateBehaviour(ExpectedActionListUpdatingBehaviour_core behaviour);

  GameModel_core& gameModel;
};

/// For actions that only the timeline brings.
class SilentExpectedActionsSystem : public ExpectedActionsSystem_core {
public:
  explicit SilentExpectedActionsSystem(GameModel_core& gameModel) : ExpectedActionsSystem_core(gameModel) {
    setUpdateBehaviour(ExpectedActionListUpdatingBehaviour_core::NeverUpdates);
  }
  Boolean_core UpdateExpectedActionsList(ExpectedActionsList&) override { return Boolean_core::False; }
};

/// Judges, applies and takes back the answers to one kind of expected action. Derive from PerformedActionsSystemOf.
class PerformedActionsSystem_core : public Entity_core {
public:
  PerformedActionsSystem_core(const RecordClass& expectedActionType, const RecordClass& performedActionType,
                              GameModel_core& gameModel)
      : ExpectedActionType(expectedActionType), PerformedActionType(performedActionType), gameModel(gameModel) {}
  virtual ~PerformedActionsSystem_core() = default;

  const RecordClass& ExpectedActionType;
  const RecordClass& PerformedActionType;

  /// Asked last, when the action is expected.
  virtual ActionStatus_core IsActionLegal(const PerformedActionData_core& pad) = 0;
  /// The action is the timeline's current one. Whatever it changes is recorded there.
  virtual ActionStatus_core PerformAction(const PerformedActionData_core& pad) = 0;
  /// Takes back what is not in the results. They follow.
  virtual ActionStatus_core UndoPerformAction(const PerformedActionData_core& pad) = 0;
  /// Where the expected action leaves it open.
  virtual ActionStatus_core CanActionBeUndo(const PerformedActionData_core& pad) = 0;
  /// Whether the model answers it by itself now. Games whose actions are automatic at times override it.
  virtual Boolean_core IsActionAutomaticNow(const ExpectedActionData_core& ead);
  /// What the model answers then; nothing where it can't.
  virtual Owned<PerformedActionData_core> GetAutomaticAction(const ExpectedActionData_core& ead);

protected:
  /// Whether it depends on an action that was skipped.
  bool isActionAutomaticReferencedElementWise(const ExpectedActionData_core& ead) const;

  GameModel_core& gameModel;
};

/// The system of the answers Performed to what Expected asks. Until something is overridden, every answer is right and
/// changes nothing.
template <typename Expected, typename Performed>
class PerformedActionsSystemOf : public PerformedActionsSystem_core {
public:
  explicit PerformedActionsSystemOf(GameModel_core& gameModel)
      : PerformedActionsSystem_core(ClassOf<Expected>(), ClassOf<Performed>(), gameModel) {}

  ActionStatus_core IsActionLegal(const PerformedActionData_core& pad) final { return judge(as(pad)); }
  ActionStatus_core PerformAction(const PerformedActionData_core& pad) final { return apply(as(pad)); }
  ActionStatus_core UndoPerformAction(const PerformedActionData_core& pad) final { return takeBack(as(pad)); }
  ActionStatus_core CanActionBeUndo(const PerformedActionData_core& pad) final { return judgeUndo(as(pad)); }

protected:
  virtual ActionStatus_core judge(const Performed&) { return ActionStatus_core::Ok; }
  virtual ActionStatus_core apply(const Performed&) { return ActionStatus_core::Ok; }
  virtual ActionStatus_core takeBack(const Performed&) { return ActionStatus_core::Ok; }
  virtual ActionStatus_core judgeUndo(const Performed&) { return ActionStatus_core::Ok; }

private:
  static const Performed& as(const PerformedActionData_core& pad) { return dynamic_cast<const Performed&>(pad); }
};

/// Takes back one kind of result.
class ResultActionsSystem_core : public Entity_core {
public:
  ResultActionsSystem_core(const RecordClass& resultActionType, GameModel_core& gameModel)
      : ResultActionType(resultActionType), gameModel(gameModel) {}
  virtual ~ResultActionsSystem_core() = default;

  const RecordClass& ResultActionType;

  virtual ActionStatus_core UndoResult(const ResultActionData_core& rad) = 0;

protected:
  GameModel_core& gameModel;
};

template <typename Result>
class ResultActionsSystemOf : public ResultActionsSystem_core {
public:
  explicit ResultActionsSystemOf(GameModel_core& gameModel) : ResultActionsSystem_core(ClassOf<Result>(), gameModel) {}

  ActionStatus_core UndoResult(const ResultActionData_core& rad) final {
    return undo(dynamic_cast<const Result&>(rad));
  }

protected:
  virtual ActionStatus_core undo(const Result& result) = 0;
};

/// Finds the system for a record, by exactly its class.
class IActionSystems_core {
public:
  virtual ~IActionSystems_core() = default;

  virtual void AddActionsSystems(std::unique_ptr<ExpectedActionsSystem_core> eadSystem,
                                 std::unique_ptr<PerformedActionsSystem_core> padSystem) = 0;
  virtual void AddResultSystem(std::unique_ptr<ResultActionsSystem_core> newResultSystem) = 0;
  // Null where there is none.
  virtual ResultActionsSystem_core* GetResponsibleResultSystem(const ResultActionData_core& rad) const = 0;
  virtual PerformedActionsSystem_core* GetResponsibleActionSystem(const PerformedActionData_core& pad) const = 0;
  virtual PerformedActionsSystem_core* GetResponsibleActionSystem(const ExpectedActionData_core& ead) const = 0;
  /// Those that change the lists of expected actions, in the order in which they came.
  virtual void ForEachExpectedActionsSystem(const std::function<void(ExpectedActionsSystem_core&)>& action) const = 0;
};

}  // namespace game
