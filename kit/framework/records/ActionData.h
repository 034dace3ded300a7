#pragma once

#include "kit/framework/records/Entity_core.h"
#include "kit/framework/records/Enums.h"

namespace game {

class GameModel_core;

/// A condition that must be fulfilled before the expected action with this component can be answered.
class ConditionComponent_core : public Component_core {
public:
  virtual bool IsConditionFulfilled(const GameModel_core& gameModel) const = 0;
};

/// An action that the rules expect of a player.
class ExpectedActionData_core : public EntityRecord {
public:
  ExpectedActionData_core() = default;
  ExpectedActionData_core(int32_t ownerPlayerId, SkipStateType_core canBeSkipped, UndoStateType_core canBeUndo,
                          IsExpectedVirtual_core isVirtual);
  ExpectedActionData_core(int32_t ownerPlayerId, SkipStateType_core canBeSkipped, UndoStateType_core canBeUndo,
                          IsExpectedVirtual_core isVirtual, AutomationType_core automationType);

  /// The id of the player who has to answer, or LogicConsts_core::ControllerActionPlayerID for the game itself.
  int32_t OwnerPlayerId = 0;
  SkipStateType_core CanBeSkipped = SkipStateType_core::Invalid;
  UndoStateType_core CanBeUndo = UndoStateType_core::Invalid;
  /// Whether the action only stands for several concrete ones, which the systems add to the lists instead.
  IsExpectedVirtual_core IsVirtual = IsExpectedVirtual_core::Invalid;

  using Parent = EntityRecord;
  using Contents = FieldsOf<&ExpectedActionData_core::OwnerPlayerId, &ExpectedActionData_core::CanBeSkipped,
                            &ExpectedActionData_core::CanBeUndo, &ExpectedActionData_core::IsVirtual>;

  /// Whether the model answers the action by itself. Invalid if that wasn't set.
  AutomationType_core AutomationType() const;
  bool AllConditionFullfield(const GameModel_core& gameModel) const;  // Misspelt: AllConditionFulfilled.
  std::string ToDebugString() const;
};

/// A player's answer to an expected action.
class PerformedActionData_core : public EntityRecord {
public:
  PerformedActionData_core() = default;
  explicit PerformedActionData_core(int32_t ownerPlayerId) : OwnerPlayerId(ownerPlayerId) {}

  int32_t OwnerPlayerId = 0;

  using Parent = EntityRecord;
  using Contents = FieldsOf<&PerformedActionData_core::OwnerPlayerId>;

  std::string ToDebugString() const;
};

/// One effect of an answer, with the data for undoing it.
class ResultActionData_core : public EntityRecord {
public:
  using Parent = EntityRecord;
  using Contents = FieldsOf<>;
};

}  // namespace game
