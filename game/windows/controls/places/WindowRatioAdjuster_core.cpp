/*
 * Rescales the picture in the late update whenever the window's size differs from the size last
 * used.
 */
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"

#include <algorithm>

namespace game {

void WindowRatioAdjuster_core::OnLateUpdate() {
  if (WindowCanvas && engine::Rectangle::Of(*WindowCanvas).Size() != windowSize) AdjustImage();
}

void WindowRatioAdjuster_core::AdjustImage() {
  if (!ImageToAdjust || !WindowCanvas) return;
  auto& image = engine::Rectangle::Of(*ImageToAdjust);
  windowSize = engine::Rectangle::Of(*WindowCanvas).Size();
  if (image.Width() <= 0 || image.Height() <= 0) return;
  const glm::vec2 scale = windowSize / image.Size();
  // The larger factor covers both directions: a window of 1600 x 900 and a picture of 1000 x 1000
  // give 1.6.
  image.SetLocalScale(glm::vec3(std::max(scale.x, scale.y)));
  RatioAdjusted();
}

}  // namespace game
