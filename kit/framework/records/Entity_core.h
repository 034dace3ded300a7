#pragma once

#include <algorithm>

#include "kit/framework/records/RecordOf.h"

namespace game {

/// A small fact that is attached to a record, a timeline or a system.
class Component_core : public ModelRecord {};

/// Whatever facts can be attached to.
class Entity_core {
public:
  std::vector<Owned<Component_core>> Components;

  /// The first one of this class, or of one derived from it. It may be an interface.
  template <typename T>
  T* GetFirstComponentOfType() const {
    for (const auto& component : Components) {
      if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }

  template <typename T>
  std::vector<T*> GetComponentsOfType() const {
    std::vector<T*> found;
    for (const auto& component : Components) {
      if (auto* one = dynamic_cast<T*>(component.get())) found.push_back(one);
    }
    return found;
  }

  /// Exactly of this class: those of derived classes do not count.
  template <typename T>
  bool HasComponentOfType() const {
    return std::ranges::any_of(Components, [](const auto& component) { return component && IsExactly<T>(*component); });
  }

  /// Takes away the first one of this class, or of one derived from it.
  template <typename T>
  void RemoveFirstComponentOfType() {
    const auto isOne = [](const auto& component) { return dynamic_cast<T*>(component.get()) != nullptr; };
    const auto found = std::ranges::find_if(Components, isOne);
    if (found != Components.end()) Components.erase(found);
  }

protected:
  ~Entity_core() = default;
};

/// A record that facts can be attached to.
class EntityRecord : public ModelRecord, public Entity_core {
public:
  using Parent = ModelRecord;
  using Contents = FieldsOf<&EntityRecord::Components>;
};

}  // namespace game
