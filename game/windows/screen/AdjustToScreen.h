#pragma once

#include <cstdint>
#include <functional>

#include "game/windows/screen/ReactOnScreenBreakpointChange_core.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// Adapts an element to the shape of the screen: its size as a part of the canvas, for example, or smaller letters and
/// other pictures on small screens.
class AdjustToScreen : public ReactOnScreenBreakpointChange_core {
public:
  /// The function that adapts the element, set by the builder. It is called with the size of the canvas in the canvas's
  /// own units, and again whenever this size changes.
  std::function<void(const glm::vec2& canvas, bool isSmall)> Adjust;

protected:
  void OnEnabled() override;
  void refreshOnScreenBreakpointChanged(ScreenSizeType screenDeviceType) override;
};

}  // namespace game
