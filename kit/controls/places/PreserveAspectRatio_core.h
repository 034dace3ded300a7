#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Makes its element as high as its width asks for, or the other way round.
class PreserveAspectRatio_core : public engine::Element {
public:
  /// The side that stays.
  engine::Axis PreserveMode = engine::Horizontal;
  /// Width for a height of 1.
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
