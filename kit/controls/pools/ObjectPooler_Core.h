#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace game {

/// Keeps objects of one kind for reuse: whoever is done with one switches its node off. Views that show a list use
/// engine::ItemList.
template <typename T>
class ObjectPooler_Core {
public:
  /// The builder makes a node with a T.
  ObjectPooler_Core(engine::Node& parent, engine::Builder build) : parent(parent), build(std::move(build)) {}

  /// A free one, ready to be seen.
  T& Get() {
    T& object = PoolObject();
    object.GetNode().SetActive(true);
    return object;
  }
  /// The same, still switched off, so that it can be set up unseen.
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
