#include "game/windows/screen/ReactOnScreenBreakpointChange_core.h"

namespace game {

void ReactOnScreenBreakpointChange_core::OnEnabled() {
  if (!MainCanvasManager) MainCanvasManager = GetNode().FindAbove<game::MainCanvasManager>();
  if (!MainCanvasManager) return;
  Listen(MainCanvasManager->OnScreenBreakpointChanged,
         [this](ScreenSizeType) { refreshOnScreenBreakpointChanged(MainCanvasManager->CurrentScreenSizeType()); });
  refreshOnScreenBreakpointChanged(MainCanvasManager->CurrentScreenSizeType());
}

void ReactOnScreenBreakpointChange_core::OnDisabled() {
  if (MainCanvasManager) StopListening(MainCanvasManager->OnScreenBreakpointChanged);
}

}  // namespace game
