#pragma once

#include <deque>

#include "engine/interface/Label.h"

namespace game {

/// Shows the frame rate, as the average of the last half second, but of at least 60 frames.
class FPSCounter_core : public engine::Component {
public:
  /// The label that shows the frame rate. May be missing.
  engine::Ref<engine::Label> Text;

protected:
  void OnUpdate() override;

private:
  std::deque<int> recent;
  size_t mostRecent = 300;
  float fps = 60;
};

}  // namespace game
