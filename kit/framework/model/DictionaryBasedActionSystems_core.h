/*
 * Keeps the action systems of a game and finds the one responsible for a record. The maps use the
 * address of a class descriptor as key, so a lookup goes by the identity of the class and not by
 * its name.
 */
#pragma once

#include <map>

#include "kit/framework/model/ActionSystems.h"

namespace game {

/// Finds the systems in maps by class. Throws if a second system is added for the same class.
class DictionaryBasedActionSystems_core : public IActionSystems_core {
public:
  void AddActionsSystems(std::unique_ptr<ExpectedActionsSystem_core> eadSystem,
                         std::unique_ptr<PerformedActionsSystem_core> padSystem) override;
  void AddResultSystem(std::unique_ptr<ResultActionsSystem_core> newResultSystem) override;
  ResultActionsSystem_core* GetResponsibleResultSystem(const ResultActionData_core& rad) const override;
  PerformedActionsSystem_core* GetResponsibleActionSystem(const PerformedActionData_core& pad) const override;
  PerformedActionsSystem_core* GetResponsibleActionSystem(const ExpectedActionData_core& ead) const override;
  void ForEachExpectedActionsSystem(const std::function<void(ExpectedActionsSystem_core&)>& action) const override;

private:
  std::vector<std::unique_ptr<ExpectedActionsSystem_core>> eadSystems;
  std::map<const RecordClass*, std::unique_ptr<PerformedActionsSystem_core>> padTypeToPADSystem;
  // These pointers own nothing. The systems belong to padTypeToPADSystem, so an entry here may not
  // outlive its system there.
  std::map<const RecordClass*, PerformedActionsSystem_core*> eadTypeToPADSystem;
  std::map<const RecordClass*, std::unique_ptr<ResultActionsSystem_core>> resultTypeToResultSystem;
};

}  // namespace game
