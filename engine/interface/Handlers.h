#pragma once

#include <type_traits>

#include "engine/input/InputEvent.h"
#include "engine/interface/Focus.h"
#include "engine/interface/Pointer.h"
#include "engine/scene/Guard.h"

namespace engine {

// A component that hears of these derives from the handler too.

struct PointerEnterHandler {
  virtual ~PointerEnterHandler() = default;
  /// Also when it is on a child. The pointer is over both then.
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
  /// To who took the press, wherever the pointer is now.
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
  /// At the press, before anybody knows whether a drag follows.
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
  /// Something that was dragged is let go here.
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
  /// A key went down while the object is selected. True when nobody else shall act on it.
  virtual bool OnKey(const KeyEvent& key) = 0;
  virtual void OnText(const TextEvent& /*text*/) {}
};
struct MoveHandler {
  virtual ~MoveHandler() = default;
  virtual void OnMove(Direction direction) = 0;
};

/// Calls the enabled components of that node which have the handler. False if there are none.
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

/// The nearest node from there upwards that has an enabled component with the handler.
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

/// Calls the nearest handler from there upwards and answers where it was found.
template <typename Handler, typename... Arguments>
Node* SendUp(Node* from, void (Handler::*call)(Arguments...), std::type_identity_t<Arguments>... arguments) {
  Node* target = FindHandler<Handler>(from);
  if (target) Send(*target, call, arguments...);
  return target;
}

}  // namespace engine
