#pragma once

#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

struct ComponentModificationWithCustomIdResult;

/// Adds and removes components of entities, with undo records. Each undo record is an entity of its own, listed in the
/// ResultEntityID buffer of the requester, which is the action that caused the change. Undo restores the presence of
/// components, not their contents: a removed component comes back zeroed. Before a component with contents is removed,
/// the caller has to record its contents separately, so that undo restores them.
class AddAndRemoveComponentsSystem : public engine::System, public IUndoResult {
public:
  /// Adds a zeroed component or an empty buffer (a list of records). If the entity has it already, returns false and
  /// records nothing.
  bool AddComponent(engine::ComponentType type, Entity requester, Entity whereToAdd, bool addResult);
  /// Removes a component or buffer. If the entity doesn't have it, returns false and records nothing.
  bool RemoveComponent(engine::ComponentType type, Entity requester, Entity whereToRemove, bool addResult);

  template <typename T>
  bool AddComponent(Entity requester, Entity whereToAdd, bool addResult) {
    return AddComponent(engine::ComponentTypes::Of<T>(), requester, whereToAdd, addResult);
  }
  template <typename T>
  bool RemoveComponent(Entity requester, Entity whereToRemove, bool addResult) {
    return RemoveComponent(engine::ComponentTypes::Of<T>(), requester, whereToRemove, addResult);
  }
  template <typename T>
  engine::Buffer<T> AddDynamicBuffer(Entity requester, Entity whereToAdd, bool addResult) {
    AddComponent<T>(requester, whereToAdd, addResult);
    return GetWorld().template GetBuffer<T>(whereToAdd);
  }

  /// Adds a component with this value, or a buffer with these elements.
  void AddComponentAndSetData(const engine::Record& actionData, Entity requester, Entity whereToAdd, bool addResult);
  void AddComponentAndSetData(const std::vector<engine::Record>& bufferData, Entity requester, Entity whereToAdd,
                              bool addResult);

  /// Adds an undo record of any type to `requester`, the action that causes the change. Returns the record's entity.
  template <typename T>
  Entity AddResult(Entity requester, const T& record) {
    const Entity result = addResult<T>(requester);
    GetWorld().Set(result, record);
    return result;
  }
  /// Adds an undo record with several elements to `requester`, the action that causes the change. The caller adds the
  /// elements to the returned list.
  template <typename T>
  engine::Buffer<T> AddResultBuffer(Entity requester) {
    return GetWorld().template GetBuffer<T>(addResult<T>(requester));
  }

  void UndoResult(Entity entity) override;

private:
  template <typename T>
  Entity addResult(Entity requester) {
    const Entity result = GetWorld().template Create<ResultTag, T>();
    GetWorld().template GetBuffer<ResultEntityID>(requester).Add({result});
    return result;
  }
  void undo(const ComponentModificationWithCustomIdResult& record);
};

}  // namespace game
