#include "game/overlays/FPSCounter_core.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/scene/Scene.h"

namespace game {

void FPSCounter_core::OnUpdate() {
  const double seconds = GetScene().GetClock().Delta();
  if (seconds <= 0) return;
  recent.push_back(static_cast<int>(1 / seconds));
  while (recent.size() > mostRecent) recent.pop_front();
  if (recent.size() < mostRecent) return;

  fps = static_cast<float>(std::accumulate(recent.begin(), recent.end(), 0)) / static_cast<float>(recent.size());
  mostRecent = std::max<size_t>(60, static_cast<size_t>(fps / 2));
  if (Text) Text->SetText(fmt::format("FPS: {}", std::floor(fps + 0.5f)));
}

}  // namespace game
