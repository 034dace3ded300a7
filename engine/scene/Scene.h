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

/// The phases of a frame, in their order.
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

/// A tree of nodes with its clock, routines, templates and events. RunFrame advances all of them.
class Scene {
public:
  explicit Scene(Templates templates = {});
  ~Scene();
  Scene(const Scene&) = delete;
  Scene& operator=(const Scene&) = delete;

  /// The newest scene that exists, for objects that create themselves on first use.
  static Scene& Current();

  /// Advances the clock by these seconds. `realSeconds` is given if the frame has taken longer.
  void RunFrame(double seconds, double realSeconds = 0);
  const Clock& GetClock() const { return clock; }
  /// An event that is raised in this phase of each frame, after the scene's own work of the phase.
  Event<void()>& During(Phase phase) { return phases[static_cast<size_t>(phase)]; }

  /// Raised when code sets a property of an object that has motions.
  Event<void(Object&, std::string_view)> PropertySet;

  Routines& GetRoutines() { return routines; }
  /// Starts a routine that belongs to no component. Objects that it uses may be destroyed during any wait, so it has to
  /// hold them by Ref.
  RoutineHandle StartRoutine(Routine routine) { return routines.Start(std::move(routine)); }

  Node& AddRoot(std::string name) { return top->AddChild(std::move(name)); }
  Node& AddRoot(std::string name, const Builder& build) { return top->AddChild(std::move(name), build); }
  std::vector<Node*> Roots() const { return top->Children(); }

  Templates& GetTemplates() { return templates; }
  /// Builds a node from the template of this path, below the parent or as a root. Throws if there is no such template.
  Node& Create(std::string_view path, Node* parent = nullptr);

  /// Destroys all roots at once, except for those with SurvivesClearing.
  void Clear();

  /// The first component in the scene that is a T, depth first; null where there is none.
  template <typename T>
  T* Find(Search search = Search::Active) const {
    return top->FindBelow<T>(search);
  }
  template <typename T>
  std::vector<T*> FindAll(Search search = Search::Active) const {
    return top->FindAllBelow<T>(search);
  }

  /// A single object of any class that belongs to this scene. The object is made at the first request, as T(scene) or
  /// T().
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

  /// A counter that grows with every visible change: places, order, activity, and what components report by
  /// MarkChanged. While the counter stays the same, the last drawn frame is still right.
  uint64_t Revision() const { return revision; }
  void MarkChanged() { ++revision; }

  /// Calls OnPaused of all enabled components. `paused` is true if the program went to the background, and false if it
  /// came back.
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
  /// The hidden parent of all roots.
  std::unique_ptr<Node> top;
  Routines routines{clock};
  /// The enabled components, in the order in which they were enabled. A component that was disabled in this frame
  /// leaves a null.
  std::vector<Component*> enabled;
  std::vector<Ref<Component>> unstarted;
  std::vector<Ref<Node>> doomedNodes;
  std::vector<Ref<Component>> doomedComponents;
  /// Destroyed objects, kept until the end of the frame because one of their functions may still be running.
  std::vector<std::unique_ptr<Object>> graveyard;
};

}  // namespace engine
