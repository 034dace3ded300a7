#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Keeps the aspect ratio of its element: adapts the height to the width, or the width to the height.
class PreserveAspectRatio_core : public engine::Element {
public:
  /// The axis whose size stays; the other one is adapted.
  engine::Axis PreserveMode = engine::Horizontal;
  /// The width divided by the height.
  float AspectRatio = 1;

protected:
  void OnEnabled() override { OnRectangleChanged(); }
  void OnRectangleChanged() override {
    auto& rectangle = GetRectangle();
    if (PreserveMode == engine::Horizontal) {
      rectangle.SetHeight(rectangle.Width() / AspectRatio);
    } else {
      rectangle.SetWidth(rectangle.Height() * AspectRatio);
    }
  }
};

}  // namespace game
