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

/// Which nodes a search visits.
enum class Search { Active, All };

/// Fills a new node: adds children and components, and sets their fields. Their OnCreated is called afterwards.
using Builder = std::function<void(Node&)>;

/// An object of the scene: it has a place, children in order, and components.
class Node final : public Object {
public:
  ~Node() override;

  Scene& GetScene() const override { return scene; }
  /// The names of all nodes from the root to this one: "Canvas/Menu/Settings".
  std::string Path() const;
  std::string Describe() const override { return Path(); }
  std::string Name;
  /// Whether this root stays when Scene::Clear destroys the others. Only roots use this value.
  bool SurvivesClearing = false;

  /// Whether the node itself is switched on. IsActive is true if all its parents are switched on, too.
  bool IsSwitchedOn() const { return switchedOn; }
  bool IsActive() const { return active; }
  void SetActive(bool on);

  /// Destroys the node at the end of the frame. Until then the node goes on working.
  void Destroy();
  /// Destroys the node at once. Its memory is freed at the end of the frame, since a running call may still use it.
  void DestroyNow();

  Transform& GetTransform() const { return *transform; }
  /// Replaces the transform by one of another class, whose constructor can still read the old one.
  template <typename T>
  T& ReplaceTransform() {
    auto replacement = std::make_unique<T>(*this);
    T& result = *replacement;
    transform->MarkMoved();
    transform = std::move(replacement);
    return result;
  }
  /// Calls OnRectangleChanged of all components of this node.
  void NotifyRectangleChanged();

  /// The parent, or null for a root.
  Node* Parent() const;
  Node& Root();
  int ChildCount() const { return static_cast<int>(children.size()); }
  Node& Child(int index) const { return *children.at(index); }
  std::vector<Node*> Children() const;
  /// The first child of this name, or null. "Panel/Title" finds a child of a child.
  Node* FindChild(std::string_view path) const;
  bool IsBelow(const Node& other) const;

  Node& AddChild(std::string name);
  Node& AddChild(std::string name, const Builder& build);
  /// Makes a copy of this node as last child of the same parent: its builder is called again, then places, activity and
  /// looks are copied. Throws unless the node was made from a template or by a Builder.
  Node& Copy() const;
  /// Moves the node to the end of another parent's children, or makes it a root (null). The node keeps its place in the
  /// world or, without `keepWorldPlace`, its place relative to the parent.
  void SetParent(Node* parent, bool keepWorldPlace = true);

  /// Index among the children of the parent.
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

  /// The first component of this node that is a T, derives from it or implements it; null where there is none.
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
  /// The first component of type T on this node, or else on the nearest parent that has one; null where there is none.
  template <typename T>
  T* FindAbove() const {
    for (const Node* node = this; node; node = node->Parent()) {
      if (auto* found = node->Find<T>()) return found;
    }
    return nullptr;
  }
  /// The first component of type T on this node, or else below it, depth first; null where there is none.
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
  void copyStateOf(const Node& original);
  void refreshActivity();
  void markActive(bool on, std::vector<Component*>& changed);
  void markGone();
  std::unique_ptr<Node> release();

  Scene& scene;
  Node* parent = nullptr;
  std::unique_ptr<Transform> transform;
  std::vector<std::unique_ptr<Node>> children;
  std::vector<std::unique_ptr<Component>> components;
  /// The builder that made this node, where it can be called again for a copy.
  Builder builder;
  bool switchedOn = true;
  bool active = false;
  bool building = false;
};

}  // namespace engine
