#include "engine/interface/CanvasScaler.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/Canvas.h"

namespace engine {

void CanvasScaler::SetReferenceResolution(const glm::vec2& value) {
  resolution = value;
  refreshCanvas();
}

void CanvasScaler::SetMatch(float value) {
  match = value;
  refreshCanvas();
}

float CanvasScaler::ScaleFor(const glm::vec2& screen) const {
  const glm::vec2 ratio = screen / resolution;
  return std::lerp(ratio.x, ratio.y, std::clamp(match, 0.f, 1.f));
}

void CanvasScaler::refreshCanvas() {
  if (Canvas* canvas = GetNode().Find<Canvas>()) canvas->FitScreen();
}

}  // namespace engine
