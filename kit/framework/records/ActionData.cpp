#include "kit/framework/records/ActionData.h"

#include "kit/framework/records/Components.h"

namespace game {

ExpectedActionData_core::ExpectedActionData_core(int32_t ownerPlayerId, SkipStateType_core canBeSkipped,
                                                 UndoStateType_core canBeUndo, IsExpectedVirtual_core isVirtual)
    : OwnerPlayerId(ownerPlayerId), CanBeSkipped(canBeSkipped), CanBeUndo(canBeUndo), IsVirtual(isVirtual) {}

ExpectedActionData_core::ExpectedActionData_core(int32_t ownerPlayerId, SkipStateType_core canBeSkipped,
                                                 UndoStateType_core canBeUndo, IsExpectedVirtual_core isVirtual,
                                                 AutomationType_core automationType)
    : ExpectedActionData_core(ownerPlayerId, canBeSkipped, canBeUndo, isVirtual) {
  Components.push_back(AutomationTypeComponent_core(automationType));
}

AutomationType_core ExpectedActionData_core::AutomationType() const {
  const auto* component = GetFirstComponentOfType<AutomationTypeComponent_core>();
  return component ? component->AutomationType : AutomationType_core::Invalid;
}

bool ExpectedActionData_core::AllConditionFullfield(const GameModel_core& gameModel) const {
  return std::ranges::all_of(GetComponentsOfType<ConditionComponent_core>(),
                             [&](const auto* condition) { return condition->IsConditionFulfilled(gameModel); });
}

std::string ExpectedActionData_core::ToDebugString() const {
  return fmt::format("ExpectedType: {}. ExpectedOwner: {}", Class().Name, OwnerPlayerId);
}

std::string PerformedActionData_core::ToDebugString() const {
  return fmt::format("PADType: {}. PADOwner: {}", Class().Name, OwnerPlayerId);
}

}  // namespace game
