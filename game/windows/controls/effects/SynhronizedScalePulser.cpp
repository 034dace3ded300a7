#include "game/windows/controls/effects/SynhronizedScalePulser.h"

#include <cmath>

#include "engine/scene/Scene.h"

namespace game {

void SynhronizedScalePulser::ResetPulse() {
  time = 0;
  show();
}

void SynhronizedScalePulser::OnUpdate() {
  time += GetScene().GetClock().Delta() * PulseSpeed;
  show();
}

void SynhronizedScalePulser::show() {
  // Goes from 0 to 1 and back within 2 units of time.
  const double way = std::abs(std::remainder(time, 2.0));
  const float scale = std::lerp(DefaultSize, SmallerSize, static_cast<float>(way));
  for (const auto& object : ObjectsToPulse) {
    if (object) object->GetTransform().SetLocalScale({scale, scale, 1});
  }
}

}  // namespace game
