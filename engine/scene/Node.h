#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/scene/Transform.h"

namespace engine {

class Scene;

/// Which nodes a look-up visits.
enum class Search { Active, All };

/// Builds the children and components of a new node and fills in their fields. Their life begins afterwards.
using Builder = std::function<void(Node&)>;

/// An object of the scene: it has a place, children in order, and components.
class Node final : public Object {
public:
  ~Node() override;

  Scene& GetScene() const override { return scene; }
  /// Its names from the root on: "Canvas/Menu/Settings".
  std::string Path() const;
  std::string Describe() const override { return Path(); }
  std::string Name;
  /// For roots: Scene::Clear leaves it alone.
  bool SurvivesClearing = false;

  /// Its own switch. The node is active in the scene when all its parents are switched on too.
  bool IsSwitchedOn() const { return switchedOn; }
  bool IsActive() const { return active; }
  void SetActive(bool on);

  /// Finished at the end of the frame; until then the node works on.
  void Destroy();
  /// Finished now. Only the memory stays until the end of the frame, for calls that still run.
  void DestroyNow();

  Transform& GetTransform() const { return *transform; }
  /// Places the node by other rules from now on. The new transform can take over from the old one while it is made.
  template <typename T>
  T& ReplaceTransform() {
    auto replacement = std::make_unique<T>(*this);
    T& result = *replacement;
    transform->MarkMoved();
    transform = std::move(replacement);
    return result;
  }
  /// Tells the components that the rectangle of this node has another size.
  void NotifyRectangleChanged();

  /// None for a root.
  Node* Parent() const;
  Node& Root();
  int ChildCount() const { return static_cast<int>(children.size()); }
  Node& Child(int index) const { return *children.at(index); }
  std::vector<Node*> Children() const;
  /// The first child of that name; "Panel/Title" goes further down. None if it is missing.
  Node* FindChild(std::string_view path) const;
  bool IsBelow(const Node& other) const;

  Node& AddChild(std::string name);
  Node& AddChild(std::string name, const Builder& build);
  /// Another object like this one, beside it as the last child: its builder is called again, and places, activity and
  /// looks are taken over. It throws unless the object was made from a template or by a plain function.
  Node& Copy() const;
  /// Makes it the last child of the parent, or a root. It keeps its place in the world, or the one in its parent.
  void SetParent(Node* parent, bool keepWorldPlace = true);

  /// Place among the children of the parent.
  int Index() const;
  void SetIndex(int index);
  void SetFirst() { SetIndex(0); }
  void SetLast();

  template <typename T>
  T& Add() {
    auto component = std::make_unique<T>();
    T& result = *component;
    add(std::move(component));
    return result;
  }

  /// The first component on this node that is of the class or derives from it. Interfaces count too.
  template <typename T>
  T* Find() const {
    for (const auto& component : components) {
      if (auto* found = as<T>(*component)) return found;
    }
    return nullptr;
  }
  template <typename T>
  std::vector<T*> FindAll() const {
    std::vector<T*> found;
    collect(found);
    return found;
  }
  /// The same on this node or the nearest parent.
  template <typename T>
  T* FindAbove() const {
    for (const Node* node = this; node; node = node->Parent()) {
      if (auto* found = node->Find<T>()) return found;
    }
    return nullptr;
  }
  /// The same on this node or below it, depth first.
  template <typename T>
  T* FindBelow(Search search = Search::Active) const {
    if (search == Search::Active && !active) return nullptr;
    if (auto* found = Find<T>()) return found;
    for (const auto& child : children) {
      if (auto* found = child->FindBelow<T>(search)) return found;
    }
    return nullptr;
  }
  template <typename T>
  std::vector<T*> FindAllBelow(Search search = Search::Active) const {
    std::vector<T*> found;
    collectBelow(found, search);
    return found;
  }

private:
  friend class Component;
  friend class Scene;

  Node(Scene& scene, std::string name);

  template <typename T>
  static T* as(Component& component) {
    if constexpr (std::is_same_v<T, Component>) {
      return &component;
    } else {
      return dynamic_cast<T*>(&component);
    }
  }
  template <typename T>
  void collect(std::vector<T*>& found) const {
    for (const auto& component : components) {
      if (auto* match = as<T>(*component)) found.push_back(match);
    }
  }
  template <typename T>
  void collectBelow(std::vector<T*>& found, Search search) const {
    if (search == Search::Active && !active) return;
    collect(found);
    for (const auto& child : children) child->collectBelow(found, search);
  }

  void add(std::unique_ptr<Component> component);
  void resemble(const Node& original);
  void refreshActivity();
  void markActive(bool on, std::vector<Component*>& changed);
  void markGone();
  std::unique_ptr<Node> release();

  Scene& scene;
  Node* parent = nullptr;
  std::unique_ptr<Transform> transform;
  std::vector<std::unique_ptr<Node>> children;
  std::vector<std::unique_ptr<Component>> components;
  /// What made it, where that can be called again.
  Builder builder;
  bool switchedOn = true;
  bool active = false;
  bool building = false;
};

}  // namespace engine
