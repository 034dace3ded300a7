#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/events/Event.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Node;
class Scene;
class Transform;

/// Base of everything that gives a node behaviour or looks. Derive from it and override the functions of its life cycle
/// that you need. In the constructor GetNode() can't be used yet; from OnCreated on it can.
class Component : public Object {
public:
  Node& GetNode() const { return *node; }
  Scene& GetScene() const override;
  Transform& GetTransform() const;
  std::string Describe() const override;

  /// Whether the component itself is switched on, no matter whether its node is active.
  bool IsSwitchedOn() const { return switchedOn; }
  void SwitchOn(bool on);
  /// Whether the component is switched on and its node is active in the scene.
  bool IsEnabled() const { return enabled; }

  /// Destroys the component at the end of the frame. Until then the component goes on working.
  void Destroy();

  /// Starts a routine and runs it up to its first wait. The routine is stopped when the node is deactivated or this
  /// component destroyed. On an inactive node nothing is started.
  RoutineHandle StartRoutine(Routine routine);
  /// Starts a routine, but stores the handle before the routine runs: if the routine itself starts another one with the
  /// same handle, the handle keeps the other one.
  void StartRoutine(Routine routine, RoutineHandle& handle);
  /// Stops all routines that were started with StartRoutine.
  void StopRoutines();
  /// Starts a routine that also runs while the node is inactive, and ends only with this component.
  RoutineHandle StartLastingRoutine(Routine routine);
  void StartLastingRoutine(Routine routine, RoutineHandle& handle);

  /// Subscribes until this component is destroyed. The handler may be one of the component's own functions:
  /// Listen(button.Clicked, &Window::close).
  template <typename Signature, typename Handler>
  void Listen(Event<Signature>& event, Handler handler) {
    subscriptions.push_back(subscribe(event, std::move(handler)));
  }
  /// Subscribes until this component is disabled. Call it in OnEnabled or while the component is enabled; on a disabled
  /// component it does nothing. For any other lifetime keep the event's Subscription in a field.
  template <typename Signature, typename Handler>
  void ListenWhileEnabled(Event<Signature>& event, Handler handler) {
    if (mayListen()) subscriptionsWhileEnabled.push_back(subscribe(event, std::move(handler)));
  }

protected:
  /// Called once, when the node is active for the first time.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  /// Called once, before the first frame in which the component is enabled.
  virtual void OnStarted() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisabled() {}
  /// Called when the component is destroyed, if OnCreated was called before.
  virtual void OnDestroyed() {}
  /// Called when the size of the node's rectangle has changed.
  virtual void OnRectangleChanged() {}
  virtual void OnPaused(bool /*paused*/) {}
  virtual void OnQuit() {}
  /// Called on the component of a copied node, after the node's builder has run. Take over whatever is visible and
  /// differs from the original, which is a component of the same class.
  virtual void OnCopied(const Component& /*original*/) {}

  /// Throws an error that names those of the given fields that the builder has left empty. Call it in OnCreated:
  /// Require<&Window::Title, &Window::CloseButton>();
  template <auto... Fields>
  void Require() const {
    std::string missing;
    (noteMissing<Fields>(missing), ...);
    if (!missing.empty()) throwIncomplete(missing);
  }

private:
  friend class Node;
  friend class Scene;

  template <typename Result, typename... Arguments, typename Handler>
  Subscription subscribe(Event<Result(Arguments...)>& event, Handler handler) {
    return event.Subscribe([this, handler = std::move(handler)](Arguments... arguments) mutable -> Result {
      try {
        if constexpr (std::is_member_function_pointer_v<Handler>) {
          return static_cast<Result>(std::invoke(handler, as(handler), std::forward<Arguments>(arguments)...));
        } else {
          return static_cast<Result>(std::invoke(handler, std::forward<Arguments>(arguments)...));
        }
      } catch (const std::exception& error) {
        logFailure(error);
        return Result();
      }
    });
  }
  template <typename Self, typename Member>
  Self* as(Member Self::*) {
    return static_cast<Self*>(this);
  }
  template <typename Self, typename Member>
  const Self* as(Member Self::*) const {
    return static_cast<const Self*>(this);
  }
  template <auto Field>
  void noteMissing(std::string& missing) const {
    if (!(as(Field)->*Field)) addField(missing, __PRETTY_FUNCTION__);
  }
  static void addField(std::string& missing, std::string_view function);
  [[noreturn]] static void throwIncomplete(const std::string& missing);
  void logFailure(const std::exception& error) const;
  bool mayListen() const;

  void wake();
  void enable();
  void disable();
  bool isLeaving() const;
  void markGone();

  Node* node = nullptr;
  std::vector<Subscription> subscriptions;
  std::vector<Subscription> subscriptionsWhileEnabled;
  /// Index in the scene's list of enabled components.
  size_t slot = 0;
  bool switchedOn = true;
  bool created = false;
  bool enabled = false;
  bool wasEnabled = false;
  bool started = false;
};

}  // namespace engine
