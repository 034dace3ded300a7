#pragma once

#include <cstdint>

#include "game/windows/screen/MainCanvasManager.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// Looks different on small screens. It follows the nearest MainCanvasManager above, unless it is given one.
class ReactOnScreenBreakpointChange_core : public engine::Component {
public:
  engine::Ref<game::MainCanvasManager> MainCanvasManager;

protected:
  void OnEnabled() override;
  /// Also when it is enabled, perhaps with an unknown size.
  virtual void refreshOnScreenBreakpointChanged(ScreenSizeType screenDeviceType) = 0;
};

}  // namespace game
