#pragma once

#include <algorithm>

#include "kit/framework/records/RecordOf.h"

namespace game {

/// A small piece of data that is attached to an Entity_core.
class Component_core : public ModelRecord {};

/// The base of everything that can have components, such as records, timelines and systems.
class Entity_core {
public:
  std::vector<Owned<Component_core>> Components;

  /// The first component of class T or of a derived one; null if there is none. T may be an interface.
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

  /// Whether there is a component of exactly class T. Derived classes don't count.
  template <typename T>
  bool HasComponentOfType() const {
    return std::ranges::any_of(Components, [](const auto& component) { return component && IsExactly<T>(*component); });
  }

  /// Removes the first component of class T or of a derived one.
  template <typename T>
  void RemoveFirstComponentOfType() {
    const auto isOne = [](const auto& component) { return dynamic_cast<T*>(component.get()) != nullptr; };
    const auto found = std::ranges::find_if(Components, isOne);
    if (found != Components.end()) Components.erase(found);
  }

protected:
  ~Entity_core() = default;
};

/// A record that can have components.
class EntityRecord : public ModelRecord, public Entity_core {
public:
  using Parent = ModelRecord;
  using Contents = FieldsOf<&EntityRecord::Components>;
};

}  // namespace game
