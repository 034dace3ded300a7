#pragma once

#include <optional>

#include "engine/graphics/Rect.h"
#include "engine/interface/Element.h"

namespace game {

/// Knows the room between the panels at the edges of the screen.
class BoundsManager : public engine::Element {
public:
  // Where there is none, the screen ends there.
  engine::Ref<engine::Node> UpperBound;
  engine::Ref<engine::Node> LowerBound;
  engine::Ref<engine::Node> LeftBound;
  engine::Ref<engine::Node> RightBound;

  /// In units of the canvas, from the lower-left corner of the screen.
  engine::Rect SafeArea() const;
  /// The room is another one.
  engine::Event<void()> OnScreenSizeChanged;

protected:
  void OnLateUpdate() override;

private:
  engine::Rect known;
};

}  // namespace game
