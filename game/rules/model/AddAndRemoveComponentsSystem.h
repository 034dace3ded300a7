#pragma once

#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

struct ComponentModificationWithCustomIdResult;

/// Changes what entities consist of, and records it. Every record of the rules is an entity of its own that stands in
/// the ResultEntityID buffer of the requester, the action on whose behalf something changed.
///
/// Undo gives back structure, not contents: a component that was removed comes back zeroed. Who removes one with
/// contents records these first, so that they are restored last.
class AddAndRemoveComponentsSystem : public engine::System, public IUndoResult {
public:
  /// Adds a zeroed component or an empty buffer. False, and no record, where it was there already.
  bool AddComponent(engine::ComponentType type, Entity requester, Entity whereToAdd, bool addResult);
  /// False, and no record, where it was absent.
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

  /// Puts an answer on an action.
  void AddComponentAndSetData(const engine::Record& actionData, Entity requester, Entity whereToAdd, bool addResult);
  void AddComponentAndSetData(const std::vector<engine::Record>& bufferData, Entity requester, Entity whereToAdd,
                              bool addResult);

  /// Records a change of any kind on the requester, and returns the record's entity.
  template <typename T>
  Entity AddResult(Entity requester, const T& record) {
    const Entity result = addResult<T>(requester);
    GetWorld().Set(result, record);
    return result;
  }
  /// The same for a record of several elements, which the caller adds to the buffer.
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
