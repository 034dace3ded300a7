#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/events/Event.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Node.h"
#include "engine/scene/Routines.h"
#include "engine/scene/Templates.h"

namespace engine {

/// What happens in a frame, in this order.
enum class Phase {
  Input,
  PointerEvents,
  Starts,
  Updates,
  Routines,
  Motion,
  LateUpdates,
  Layout,
  Drawing,
  EndOfFrame,
  Destruction,
};

/// All objects that live together, and the frame that moves them.
class Scene {
public:
  explicit Scene(Templates templates = {});
  ~Scene();
  Scene(const Scene&) = delete;
  Scene& operator=(const Scene&) = delete;

  /// The newest scene that lives, for objects that create themselves on first use.
  static Scene& Current();

  void RunFrame(double seconds);
  const Clock& GetClock() const { return clock; }
  /// Raised in every frame when that phase comes, after what the scene itself does in it.
  Event<void()>& During(Phase phase) { return phases[static_cast<size_t>(phase)]; }

  /// A property of an object with motions got a value by its setter.
  Event<void(Object&, std::string_view)> PropertySet;

  Routines& GetRoutines() { return routines; }
  /// A routine that belongs to no object. What it uses of objects may be gone after any wait: it holds them by Ref.
  RoutineHandle StartRoutine(Routine routine) { return routines.Start(std::move(routine)); }

  Node& AddRoot(std::string name) { return top->AddChild(std::move(name)); }
  Node& AddRoot(std::string name, const Builder& build) { return top->AddChild(std::move(name), build); }
  std::vector<Node*> Roots() const { return top->Children(); }

  Templates& GetTemplates() { return templates; }
  /// Builds a new object below the parent, or as a root. Throws if there is no such template.
  Node& Create(std::string_view path, Node* parent = nullptr);

  /// Destroys all roots at once, but for those that survive it: the program is about to build something else.
  void Clear();

  /// Anywhere in the scene.
  template <typename T>
  T* Find(Search search = Search::Active) const {
    return top->FindBelow<T>(search);
  }
  template <typename T>
  std::vector<T*> FindAll(Search search = Search::Active) const {
    return top->FindAllBelow<T>(search);
  }

  /// What another room keeps for this scene: made at the first request, as T(scene) or T().
  template <typename T>
  T& Service() {
    if (const auto found = servicesByType.find(typeid(T)); found != servicesByType.end()) {
      return *static_cast<T*>(found->second);
    }
    std::shared_ptr<T> service;
    if constexpr (std::is_constructible_v<T, Scene&>) {
      service = std::make_shared<T>(*this);
    } else {
      service = std::make_shared<T>();
    }
    servicesByType.emplace(typeid(T), service.get());
    services.emplace_back(typeid(T), service);
    return *service;
  }

  /// Grows with every change of what can be seen: places, order, activity, and whatever components report.
  /// While it stands still, the last picture of the scene holds.
  uint64_t Revision() const { return revision; }
  void MarkChanged() { ++revision; }

  /// The program lost or regained the user's attention, or ends.
  void Pause(bool paused);
  void Quit();

private:
  friend class Component;
  friend class Node;

  static void call(Component& component, void (Component::*hook)());
  static bool isDoomed(const Component& component);
  void raise(Phase phase);
  void addEnabled(Component& component);
  void removeEnabled(Component& component);
  void callEnabled(void (Component::*hook)());
  void runStarts();
  void finishDestruction();
  static void end(Component& component);
  void bury(Component& component);
  void bury(Node& node);

  Clock clock;
  uint64_t revision = 0;
  Templates templates;
  std::vector<std::pair<std::type_index, std::shared_ptr<void>>> services;
  std::unordered_map<std::type_index, void*> servicesByType;
  std::array<Event<void()>, static_cast<size_t>(Phase::Destruction) + 1> phases;
  /// Parent of the roots. Nobody else sees it.
  std::unique_ptr<Node> top;
  Routines routines{clock};
  /// In the order in which they were enabled. Those that were disabled in this frame left a gap.
  std::vector<Component*> enabled;
  std::vector<Ref<Component>> unstarted;
  std::vector<Ref<Node>> doomedNodes;
  std::vector<Ref<Component>> doomedComponents;
  /// Destroyed, but perhaps still running one of their functions.
  std::vector<std::unique_ptr<Object>> graveyard;
};

}  // namespace engine
