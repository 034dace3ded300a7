#pragma once

#include <vector>

#include "engine/interface/Graphic.h"

namespace game {

/// Of several graphics in one place, one is seen.
class BlendSwitchBetweenGraphics_core : public engine::Component {
public:
  std::vector<engine::Ref<engine::Graphic>> Graphics;
  double AnimationDuration = 0.4;

  /// Nothing happens where there is none of that index.
  void SwitchTo(int index, bool animating);
};

}  // namespace game
