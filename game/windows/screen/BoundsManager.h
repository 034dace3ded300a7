#pragma once

#include <optional>

#include "engine/graphics/Rect.h"
#include "engine/interface/Element.h"

namespace game {

/// Measures the area between the panels at the edges of the screen.
class BoundsManager : public engine::Element {
public:
  // The panels at the four edges. Where one is missing, the area reaches to the edge of the screen.
  engine::Ref<engine::Node> UpperBound;
  engine::Ref<engine::Node> LowerBound;
  engine::Ref<engine::Node> LeftBound;
  engine::Ref<engine::Node> RightBound;

  /// The area between the panels, in units of the canvas from the lower-left corner of the screen.
  engine::Rect SafeArea() const;
  /// Raised whenever the area between the panels has changed, and not only with the size of the screen.
  engine::Event<void()> OnScreenSizeChanged;

protected:
  void OnLateUpdate() override;

private:
  engine::Rect known;
};

}  // namespace game
