#pragma once

#include "engine/interface/Handlers.h"
#include "engine/scene/Component.h"

namespace game {

/// Forwards the pointer events of its element to subscribers.
class PointerHandlerInterceptor_core : public engine::Component,
                                       public engine::PointerDownHandler,
                                       public engine::PointerUpHandler,
                                       public engine::PointerEnterHandler,
                                       public engine::PointerExitHandler,
                                       public engine::PointerClickHandler {
public:
  using PointerHandlerAction = engine::Event<void(engine::Pointer&)>;
  PointerHandlerAction OnPointerDownAction;
  PointerHandlerAction OnPointerUpAction;
  PointerHandlerAction OnPointerEnterAction;
  PointerHandlerAction OnPointerExitAction;
  PointerHandlerAction OnPointerClickAction;

  void OnPointerDown(engine::Pointer& pointer) override { OnPointerDownAction(pointer); }
  void OnPointerUp(engine::Pointer& pointer) override { OnPointerUpAction(pointer); }
  void OnPointerEnter(engine::Pointer& pointer) override { OnPointerEnterAction(pointer); }
  void OnPointerExit(engine::Pointer& pointer) override { OnPointerExitAction(pointer); }
  void OnPointerClick(engine::Pointer& pointer) override { OnPointerClickAction(pointer); }
};

}  // namespace game
