#pragma once

#include <utility>
#include <vector>

#include "engine/events/Event.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Node;
class Scene;
class Transform;

/// What a node can do or show. Derive from it and override the calls of its life that matter.
///
/// The constructor only sets fields; the node is known from OnCreated on, or to whoever called Node::Add.
class Component : public Object {
public:
  Node& GetNode() const { return *node; }
  Scene& GetScene() const override;
  Transform& GetTransform() const;

  /// Whether it takes part while its node is active.
  bool IsSwitchedOn() const { return switchedOn; }
  void SwitchOn(bool on);
  /// Switched on, and the node is active in the scene.
  bool IsEnabled() const { return enabled; }

  /// Finished at the end of the frame; until then it works on.
  void Destroy();

  /// Runs the routine at once up to its first wait. It ends with this component, and when the node is deactivated.
  /// On an inactive node it does nothing.
  RoutineHandle StartRoutine(Routine routine);
  /// Writes the handle before the routine runs, so that a newer one that the routine starts there stays.
  void StartRoutine(Routine routine, RoutineHandle& handle);
  /// Ends those of StartRoutine.
  void StopRoutines();
  /// The same for a routine that runs whether the node is active or not, and ends with this component alone.
  RoutineHandle StartLastingRoutine(Routine routine);
  void StartLastingRoutine(Routine routine, RoutineHandle& handle);

  /// Subscribes until this component is destroyed or stops listening to the event.
  template <typename Signature, typename Handler>
  void Listen(Event<Signature>& event, Handler handler) {
    subscriptions.emplace_back(&event, event.Subscribe(std::move(handler)));
  }
  /// Subscribes one of its own functions: Listen(button.Clicked, &Window::close).
  template <typename Result, typename... Arguments, typename Self, typename Answer, typename... Parameters>
  void Listen(Event<Result(Arguments...)>& event, Answer (Self::*function)(Parameters...)) {
    Listen(event, [self = static_cast<Self*>(this), function](Arguments... arguments) -> Result {
      return (self->*function)(std::forward<Arguments>(arguments)...);
    });
  }
  template <typename Signature>
  void StopListening(const Event<Signature>& event) {
    std::erase_if(subscriptions, [&](const auto& subscription) { return subscription.first == &event; });
  }

protected:
  /// Once, when the node is active for the first time.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  /// Once, before the first frame in which it is enabled.
  virtual void OnStarted() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisabled() {}
  /// Only for components that were created.
  virtual void OnDestroyed() {}
  /// The rectangle of the node has another size.
  virtual void OnRectangleChanged() {}
  virtual void OnPaused(bool /*paused*/) {}
  virtual void OnQuit() {}

private:
  friend class Node;
  friend class Scene;

  void wake();
  void enable();
  void disable();
  bool isLeaving() const;
  void markGone();

  Node* node = nullptr;
  std::vector<std::pair<const void*, Subscription>> subscriptions;
  /// Place in the scene's list while it is enabled.
  size_t slot = 0;
  bool switchedOn = true;
  bool created = false;
  bool enabled = false;
  bool started = false;
};

}  // namespace engine
