/*
 * Asks the nearest MainCanvasManager above; without one, or while the type is Unknown, the answer
 * is false.
 */
#include "game/windows/screen/SmallScreen.h"

#include "game/windows/screen/MainCanvasManager.h"

namespace game {

bool IsOnSmallScreen(const engine::Node& node) {
  const auto* canvas = node.FindAbove<MainCanvasManager>();
  return canvas && canvas->CurrentScreenSizeType() == ScreenSizeType::Small;
}

}  // namespace game
