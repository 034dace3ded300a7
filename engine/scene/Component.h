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

/// What a node can do or show. Derive from it and override the calls of its life that matter.
///
/// The constructor only sets fields; the node is known from OnCreated on, or to whoever called Node::Add.
class Component : public Object {
public:
  Node& GetNode() const { return *node; }
  Scene& GetScene() const override;
  Transform& GetTransform() const;
  std::string Describe() const override;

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

  /// Subscribes until this component is destroyed. The handler may be one of its own functions:
  /// Listen(button.Clicked, &Window::close).
  template <typename Signature, typename Handler>
  void Listen(Event<Signature>& event, Handler handler) {
    subscriptions.push_back(subscribe(event, std::move(handler)));
  }
  /// The same until it is disabled: for OnEnabled, and for whatever happens while it is enabled. Afterwards it does
  /// nothing. For any other time keep an event's Subscription in a field.
  template <typename Signature, typename Handler>
  void ListenWhileEnabled(Event<Signature>& event, Handler handler) {
    if (mayListen()) subscriptionsWhileEnabled.push_back(subscribe(event, std::move(handler)));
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
  /// It belongs to a copy, and the original is of the same class: it takes over what is seen and not yet the same.
  virtual void OnCopied(const Component& /*original*/) {}

  /// For OnCreated: fails and names those of its fields that the builder has left empty.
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
  /// Place in the scene's list while it is enabled.
  size_t slot = 0;
  bool switchedOn = true;
  bool created = false;
  bool enabled = false;
  bool wasEnabled = false;
  bool started = false;
};

}  // namespace engine
