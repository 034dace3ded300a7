/*
 * Passes the screen type of a MainCanvasManager on to the derived class.
 */
#include "game/windows/screen/ReactOnScreenBreakpointChange_core.h"

namespace game {

void ReactOnScreenBreakpointChange_core::OnEnabled() {
  if (!MainCanvasManager) MainCanvasManager = GetNode().FindAbove<game::MainCanvasManager>();
  if (!MainCanvasManager) return;
  ListenWhileEnabled(MainCanvasManager->OnScreenBreakpointChanged, [this](ScreenSizeType) {
    refreshOnScreenBreakpointChanged(MainCanvasManager->CurrentScreenSizeType());
  });
  // The event only reports later changes, so the present type is passed on here.
  refreshOnScreenBreakpointChanged(MainCanvasManager->CurrentScreenSizeType());
}

}  // namespace game
