#pragma once

#include <type_traits>

#include "engine/input/InputEvent.h"
#include "engine/interface/Focus.h"
#include "engine/interface/Pointer.h"
#include "engine/scene/Guard.h"

namespace engine {

// The handlers of input events. A component receives an event if the component also derives from the event's handler.

struct PointerEnterHandler {
  virtual ~PointerEnterHandler() = default;
  /// Called when the pointer comes over the node or over anything below the node.
  virtual void OnPointerEnter(Pointer& pointer) = 0;
};
struct PointerExitHandler {
  virtual ~PointerExitHandler() = default;
  virtual void OnPointerExit(Pointer& pointer) = 0;
};
struct PointerDownHandler {
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(Pointer& pointer) = 0;
};
struct PointerUpHandler {
  virtual ~PointerUpHandler() = default;
  /// Called on the node that took the press, wherever the pointer is now.
  virtual void OnPointerUp(Pointer& pointer) = 0;
};
struct PointerClickHandler {
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(Pointer& pointer) = 0;
};
struct ScrollHandler {
  virtual ~ScrollHandler() = default;
  virtual void OnScroll(Pointer& pointer) = 0;
};
struct DragPreparationHandler {
  virtual ~DragPreparationHandler() = default;
  /// Called at each press, before it is known whether a drag follows.
  virtual void OnDragPrepared(Pointer& pointer) = 0;
};
struct DragHandler {
  virtual ~DragHandler() = default;
  virtual void OnDragBegun(Pointer& /*pointer*/) {}
  virtual void OnDragged(Pointer& pointer) = 0;
  virtual void OnDragEnded(Pointer& /*pointer*/) {}
};
struct DropHandler {
  virtual ~DropHandler() = default;
  /// Called when something that was dragged is released over this node.
  virtual void OnDropped(Pointer& pointer) = 0;
};

struct SelectionHandler {
  virtual ~SelectionHandler() = default;
  virtual void OnSelected() {}
  virtual void OnDeselected() {}
};
struct SubmitHandler {
  virtual ~SubmitHandler() = default;
  virtual void OnSubmitted() = 0;
};
struct CancelHandler {
  virtual ~CancelHandler() = default;
  virtual void OnCancelled() = 0;
};
struct KeyHandler {
  virtual ~KeyHandler() = default;
  /// Called when a key is pressed while the object is selected. Return true if the key has been handled.
  virtual bool OnKey(const KeyEvent& key) = 0;
  virtual void OnText(const TextEvent& /*text*/) {}
};
struct MoveHandler {
  virtual ~MoveHandler() = default;
  virtual void OnMove(Direction direction) = 0;
};

/// Calls the handler function of all enabled components of the node that have it. Returns false if there are none.
template <typename Handler, typename... Arguments>
bool Send(Node& target, void (Handler::*call)(Arguments...), std::type_identity_t<Arguments>... arguments) {
  bool handled = false;
  if (target.IsGone() || !target.IsActive()) return handled;
  for (Component* component : target.FindAll<Component>()) {
    auto* handler = dynamic_cast<Handler*>(component);
    if (!handler || component->IsGone() || !component->IsEnabled()) continue;
    RunGuarded(*component, [&] { (handler->*call)(arguments...); });
    handled = true;
  }
  return handled;
}

/// The nearest node, from this one upwards, with an enabled component that has the handler; null where there is none.
template <typename Handler>
Node* FindHandler(Node* node) {
  for (; node; node = node->Parent()) {
    if (!node->IsActive()) continue;
    for (Component* component : node->FindAll<Component>()) {
      if (component->IsEnabled() && dynamic_cast<Handler*>(component)) return node;
    }
  }
  return nullptr;
}

/// Calls the nearest handler, from this node upwards, and returns its node; null where there is none.
template <typename Handler, typename... Arguments>
Node* SendUp(Node* from, void (Handler::*call)(Arguments...), std::type_identity_t<Arguments>... arguments) {
  Node* target = FindHandler<Handler>(from);
  if (target) Send(*target, call, arguments...);
  return target;
}

}  // namespace engine
