/*
 * Derives the free area from the edge panels and compares it in each late update with the last
 * one, to report changes.
 */
#include "game/windows/screen/BoundsManager.h"

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvas.h"

namespace game {

engine::Rect BoundsManager::SafeArea() const {
  glm::vec2 min{0};
  glm::vec2 max = GetScene().Service<engine::Screen>().Size();
  const auto cornersOf = [](const engine::Ref<engine::Node>& bound) {
    return engine::Rectangle::Of(*bound).WorldCorners();
  };
  // Corner 2 is the upper right one and corner 0 the lower left one, so each panel gives its inner
  // edge.
  if (LeftBound) min.x = cornersOf(LeftBound)[2].x;
  if (LowerBound) min.y = cornersOf(LowerBound)[2].y;
  if (RightBound) max.x = cornersOf(RightBound)[0].x;
  if (UpperBound) max.y = cornersOf(UpperBound)[0].y;

  const auto* canvas = GetNode().FindAbove<engine::Canvas>();
  const float scale = canvas ? canvas->Scale() : 1;
  // From pixels to canvas units: at scale 2, a left panel that ends at pixel 200 gives 100.
  return {min / scale, (max - min) / scale};
}

void BoundsManager::OnLateUpdate() {
  if (const engine::Rect now = SafeArea(); now != known) {
    known = now;
    OnScreenSizeChanged();
  }
}

}  // namespace game
