/*
 * Finds the system for a record through maps whose keys are the addresses of the class
 * descriptions. A system for answers is entered twice, under the expected and the performed class,
 * but owned by one map. The systems that update the lists are kept apart, in the order in which
 * they were added.
 */
#include "kit/framework/model/DictionaryBasedActionSystems_core.h"

#include <stdexcept>

#include "game/foundation/DebugLogger_core.h"

namespace game {

namespace {

void checkIsNew(const auto& systems, const RecordClass& type) {
  if (systems.contains(&type)) throw std::logic_error(fmt::format("{} has two systems", type.Name));
}

auto* find(const auto& systems, const ModelRecord& record) {
  // The lookup compares addresses, so a record of a derived class doesn't find the system of its
  // base.
  const auto found = systems.find(&record.Class());
  return found == systems.end() ? nullptr : &*found->second;
}

}  // namespace

void DictionaryBasedActionSystems_core::AddActionsSystems(std::unique_ptr<ExpectedActionsSystem_core> eadSystem,
                                                          std::unique_ptr<PerformedActionsSystem_core> padSystem) {
  if (!eadSystem) return DebugLogger_core::LogError("Err while adding new EAD/PAD systems");
  if (padSystem) {
    // Both checks come before the first entry, so a duplicate throws without leaving half a pair
    // in the maps.
    checkIsNew(padTypeToPADSystem, padSystem->PerformedActionType);
    checkIsNew(eadTypeToPADSystem, padSystem->ExpectedActionType);
    // This map gets a plain pointer, which must be taken before the ownership moves to the other
    // map below.
    eadTypeToPADSystem.emplace(&padSystem->ExpectedActionType, padSystem.get());
    const auto* performed = &padSystem->PerformedActionType;
    padTypeToPADSystem.emplace(performed, std::move(padSystem));
  }
  // The behaviour is read just once, here. A system that never updates isn't stored and is
  // destroyed at the end of this call, so no pointer to it may be kept.
  if (eadSystem->GetUpdateBehaviour() == ExpectedActionListUpdatingBehaviour_core::Updates) {
    eadSystems.push_back(std::move(eadSystem));
  }
}

void DictionaryBasedActionSystems_core::AddResultSystem(std::unique_ptr<ResultActionsSystem_core> newResultSystem) {
  if (!newResultSystem) return DebugLogger_core::LogError("A result system that is added is missing");
  checkIsNew(resultTypeToResultSystem, newResultSystem->ResultActionType);
  const auto* type = &newResultSystem->ResultActionType;
  resultTypeToResultSystem.emplace(type, std::move(newResultSystem));
}

ResultActionsSystem_core* DictionaryBasedActionSystems_core::GetResponsibleResultSystem(
    const ResultActionData_core& rad) const {
  auto* system = find(resultTypeToResultSystem, rad);
  if (!system) DebugLogger_core::LogError("Err while getting ResultActionsSystem_core");
  return system;
}

PerformedActionsSystem_core* DictionaryBasedActionSystems_core::GetResponsibleActionSystem(
    const PerformedActionData_core& pad) const {
  auto* system = find(padTypeToPADSystem, pad);
  // These three answers may lack a system, so null is returned for them without an error in the
  // log.
  const bool needsNone =
      IsExactly<SkipPAD_Core>(pad) || IsExactly<ConditionNotFullfilledPAD_Core>(pad) || IsExactly<CancelPAD_Core>(pad);
  if (!system && !needsNone) {
    DebugLogger_core::LogError(fmt::format("Err while getting PerformedActionsSystem_core: {}", pad.Class().Name));
  }
  return system;
}

PerformedActionsSystem_core* DictionaryBasedActionSystems_core::GetResponsibleActionSystem(
    const ExpectedActionData_core& ead) const {
  // Unlike for answers, a missing system isn't logged here; the caller has to check for null.
  return find(eadTypeToPADSystem, ead);
}

void DictionaryBasedActionSystems_core::ForEachExpectedActionsSystem(
    const std::function<void(ExpectedActionsSystem_core&)>& action) const {
  // Going by index keeps the loop valid if the action adds a system; the new one is then called as
  // well.
  for (size_t i = 0; i < eadSystems.size(); ++i) action(*eadSystems[i]);
}

}  // namespace game
