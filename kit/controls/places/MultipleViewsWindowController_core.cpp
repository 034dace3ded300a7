/*
 * Keeps View on the one of two views that suits the screen. OnCreated falls back to the big view,
 * then follows the canvas manager above the node, if there is one; show swaps the views on a
 * change of size.
 */
#include "kit/controls/places/MultipleViewsWindowController_core.h"

#include "game/foundation/Enums.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

void MultipleViewsWindowController_core::OnCreated() {
  Require<&MultipleViewsWindowController_core::SmallScreensWindowView,
          &MultipleViewsWindowController_core::BigScreensWindowView>();
  if (!View) View = BigScreensWindowView;
  // Both are listened to from the start, since either can become View later.
  for (const auto& view : {SmallScreensWindowView, BigScreensWindowView}) listenTo(*view);
  auto* screen = GetNode().FindAbove<MainCanvasManager>();
  if (!screen) return;
  Listen(screen->OnScreenBreakpointChanged, &MultipleViewsWindowController_core::show);
  show(screen->CurrentScreenSizeType());
}

void MultipleViewsWindowController_core::show(ScreenSizeType screenDeviceType) {
  if (screenDeviceType == ScreenSizeType::Unknown) return;
  const auto wanted = screenDeviceType == ScreenSizeType::Small ? SmallScreensWindowView : BigScreensWindowView;
  if (View == wanted) return;
  const auto before = std::exchange(View, wanted);
  const auto bring = [&] {
    switch (before->ViewState()) {
      case ViewState::OPENED:
        return View->Open(true);
      case ViewState::MINIMISED:
        return View->Minimise(true);
      case ViewState::CLOSED:
        return View->Close(true);
    }
  };
  bring();
  // The old view closes last, because its state decides what the new one does. Closed earlier, it
  // would pass on CLOSED.
  before->Close(false);
}

}  // namespace game
