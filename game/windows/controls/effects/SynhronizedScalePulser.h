#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace game {

/// Lets several things shrink and grow in one rhythm.
class SynhronizedScalePulser : public engine::Component {
public:
  std::vector<engine::Ref<engine::Node>> ObjectsToPulse;
  /// Ways from one size to the other in a second.
  float PulseSpeed = 1;
  float DefaultSize = 1;
  float SmallerSize = 0.8f;

  /// Everything has its full size again.
  void ResetPulse();

protected:
  void OnUpdate() override;

private:
  void show();

  double time = 0;
};

}  // namespace game
