#pragma once

#include <cstdint>

#include "game/windows/screen/MainCanvasManager.h"

namespace game {

enum class ScreenSizeType : int32_t;

/// Base of components that look different on small screens. If MainCanvasManager isn't set, the nearest one on a node
/// above is used.
class ReactOnScreenBreakpointChange_core : public engine::Component {
public:
  engine::Ref<game::MainCanvasManager> MainCanvasManager;

protected:
  void OnEnabled() override;
  /// Adapts the component to the type of the screen. Called when the component is enabled, possibly with an unknown
  /// type, and whenever the type changes.
  virtual void refreshOnScreenBreakpointChanged(ScreenSizeType screenDeviceType) = 0;
};

}  // namespace game
