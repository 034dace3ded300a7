#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace game {

/// Lets several nodes pulse in the same rhythm.
class SynhronizedScalePulser : public engine::Component {  // Misspelt: SynchronizedScalePulser.
public:
  std::vector<engine::Ref<engine::Node>> ObjectsToPulse;
  /// How many times the size changes per second from DefaultSize to SmallerSize or back.
  float PulseSpeed = 1;
  float DefaultSize = 1;
  float SmallerSize = 0.8f;

  /// Starts the pulse anew, with all nodes at DefaultSize.
  void ResetPulse();

protected:
  void OnUpdate() override;

private:
  void show();

  double time = 0;
};

}  // namespace game
