/*
 * Calls Adjust on enabling and on changes of breakpoint or resolution.
 */
#include "game/windows/screen/AdjustToScreen.h"

#include "game/foundation/Enums.h"

namespace game {

void AdjustToScreen::OnEnabled() {
  ReactOnScreenBreakpointChange_core::OnEnabled();
  if (!MainCanvasManager) return;
  ListenWhileEnabled(MainCanvasManager->OnMainCanvasReferenceResolutionChanged, [this](game::MainCanvasManager&) {
    // The resolution event comes before the screen is classified again, so this type may be
    // outdated. If it changes, the base class calls Adjust once more.
    refreshOnScreenBreakpointChanged(MainCanvasManager->CurrentScreenSizeType());
  });
}

void AdjustToScreen::refreshOnScreenBreakpointChanged(ScreenSizeType screenDeviceType) {
  Adjust(MainCanvasManager->ReferenceResolution(), screenDeviceType == ScreenSizeType::Small);
}

}  // namespace game
