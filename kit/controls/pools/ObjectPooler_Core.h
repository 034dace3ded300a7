#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace game {

/// Keeps objects of one kind for reuse. An object whose node is switched off is free. Views that show a list use
/// engine::ItemList instead.
template <typename T>
class ObjectPooler_Core {
public:
  /// Builds new objects below `parent` with `build`, which must add a T to the node.
  ObjectPooler_Core(engine::Node& parent, engine::Builder build) : parent(parent), build(std::move(build)) {}

  /// Returns a free object, and switches its node on.
  T& Get() {
    T& object = PoolObject();
    object.GetNode().SetActive(true);
    return object;
  }
  /// Returns a free object without switching its node on, so that it can be set up before it's visible.
  T& PoolObject() {
    std::erase_if(pool, [](const auto& object) { return !object; });
    for (const auto& object : pool) {
      if (!object->GetNode().IsSwitchedOn()) return *object;
    }
    engine::Node& node = parent.AddChild("Pooled", [this](engine::Node& made) {
      build(made);
      made.SetActive(false);
    });
    return *pool.emplace_back(node.Find<T>());
  }
  static void Return(T& object) { object.GetNode().SetActive(false); }

private:
  engine::Node& parent;
  engine::Builder build;
  std::vector<engine::Ref<T>> pool;
};

}  // namespace game
