#pragma once

#include <deque>

#include "engine/interface/Label.h"

namespace game {

/// Tells how many frames are drawn in a second: about half a second of them on average, and never fewer than 60.
class FPSCounter_core : public engine::Component {
public:
  /// It may be missing.
  engine::Ref<engine::Label> Text;

  float Fps() const { return fps; }

protected:
  void OnUpdate() override;

private:
  std::deque<int> recent;
  size_t mostRecent = 300;
  float fps = 60;
};

}  // namespace game
