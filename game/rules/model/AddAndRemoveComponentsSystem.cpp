/*
 * Changes which components an entity has, and reverses such changes. A successful change can leave
 * a record that names the component by its table id instead of its runtime type; undoing maps the
 * id back to a type and does the opposite operation. The variants that set data run the same
 * adding step first and write the contents afterwards, because the contents need a component to go
 * to.
 */
#include "game/rules/model/AddAndRemoveComponentsSystem.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/Results.h"

namespace game {

bool AddAndRemoveComponentsSystem::AddComponent(engine::ComponentType type, Entity requester, Entity whereToAdd,
                                                bool addResult) {
  // Recording a change that didn't happen would make undo take away a component that the entity
  // had before.
  if (!GetWorld().Add(whereToAdd, type)) return false;
  if (addResult) {
    AddResult(requester, ComponentModificationWithCustomIdResult{GetComponentId(type), whereToAdd,
                                                                 ComponentModificationType::Added});
  }
  return true;
}

bool AddAndRemoveComponentsSystem::RemoveComponent(engine::ComponentType type, Entity requester, Entity whereToRemove,
                                                   bool addResult) {
  if (!GetWorld().Remove(whereToRemove, type)) return false;
  if (addResult) {
    AddResult(requester, ComponentModificationWithCustomIdResult{GetComponentId(type), whereToRemove,
                                                                 ComponentModificationType::Removed});
  }
  return true;
}

void AddAndRemoveComponentsSystem::AddComponentAndSetData(const engine::Record& actionData, Entity requester,
                                                          Entity whereToAdd, bool addResult) {
  // A false result doesn't stop the write below: the value is put even if the component was there
  // already, and then no record of an addition exists.
  AddComponent(actionData.Type(), requester, whereToAdd, addResult);
  GetWorld().PutRecord(whereToAdd, actionData);
}

void AddAndRemoveComponentsSystem::AddComponentAndSetData(const std::vector<engine::Record>& bufferData,
                                                          Entity requester, Entity whereToAdd, bool addResult) {
  // Without a first element there is no type to add, so an empty list leaves the entity without
  // even an empty buffer.
  if (bufferData.empty()) return;
  AddComponent(bufferData.front().Type(), requester, whereToAdd, addResult);
  GetWorld().AppendBufferRecords(whereToAdd, bufferData);
}

void AddAndRemoveComponentsSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  // Entities with another kind of undo record pass through here unchanged.
  if (!world.Has<ComponentModificationWithCustomIdResult>(entity)) return;
  undo(world.Get<ComponentModificationWithCustomIdResult>(entity));
}

void AddAndRemoveComponentsSystem::undo(const ComponentModificationWithCustomIdResult& record) {
  auto& world = GetWorld();
  const engine::ComponentType type = GetComponentType(record.ComponentTypeId);
  // The world is changed directly here, not through AddComponent or RemoveComponent, so undoing
  // creates no new undo records.
  if (record.ModificationType == ComponentModificationType::Removed) {
    if (world.Add(record.Entity, type)) return;
    DebugLogger_core::LogError(
        fmt::format("A move cannot be taken back: component {} cannot be added", record.ComponentTypeId));
  } else {
    // A card or tile that was revealed since has lost its SecretEntityTag already, which is no error.
    if (world.Remove(record.Entity, type) || type == engine::ComponentTypes::Of<SecretEntityTag>()) return;
    DebugLogger_core::LogError(
        fmt::format("A move cannot be taken back: component {} cannot be removed", record.ComponentTypeId));
  }
}

}  // namespace game
