/*
 * Turns the callbacks that the engine makes on one element into public events, so that other code
 * can listen without deriving from the element. Each event hands over the element's own rectangle,
 * and the pointer events put the pointer before it. The class keeps no state of its own.
 */
#pragma once

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"

namespace game {

/// Raises events when its element changes its size, becomes active or inactive, or is touched by the pointer.
class RectTransformHelper : public engine::Element,
                            public engine::PointerClickHandler,
                            public engine::PointerEnterHandler,
                            public engine::PointerExitHandler {
public:
  engine::Event<void(engine::Rectangle&)> OnDimensionsChanged;
  // Raised from both OnEnabled and OnDisabled. The flag tells the two apart, so one listener can
  // serve both.
  engine::Event<void(engine::Rectangle&, bool isActive)> OnRectTransformActivityChanged;
  using PointerEvent = engine::Event<void(engine::Pointer&, engine::Rectangle&)>;
  PointerEvent OnRectTransformClicked;
  PointerEvent OnRectTransformPointerEnter;
  PointerEvent OnRectTransformPointerExit;

  void OnPointerClick(engine::Pointer& pointer) override { OnRectTransformClicked(pointer, GetRectangle()); }
  void OnPointerEnter(engine::Pointer& pointer) override { OnRectTransformPointerEnter(pointer, GetRectangle()); }
  void OnPointerExit(engine::Pointer& pointer) override { OnRectTransformPointerExit(pointer, GetRectangle()); }

protected:
  void OnEnabled() override { OnRectTransformActivityChanged(GetRectangle(), true); }
  void OnDisabled() override { OnRectTransformActivityChanged(GetRectangle(), false); }
  void OnRectangleChanged() override { OnDimensionsChanged(GetRectangle()); }
};

}  // namespace game
