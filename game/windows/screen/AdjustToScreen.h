#pragma once

#include <cstdint>
#include <functional>

#include "game/windows/screen/ReactOnScreenBreakpointChange_core.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// Gives an element what it needs in each shape of the screen: sizes that are parts of the canvas, other letters,
/// pictures or places on small screens.
class AdjustToScreen : public ReactOnScreenBreakpointChange_core {
public:
  /// From the builder. It is called whenever the canvas is another one, which is measured in its own units.
  std::function<void(const glm::vec2& canvas, bool isSmall)> Adjust;

protected:
  void OnEnabled() override;
  void refreshOnScreenBreakpointChanged(ScreenSizeType screenDeviceType) override;
};

}  // namespace game
