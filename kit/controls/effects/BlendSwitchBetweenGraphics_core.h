#pragma once

#include <vector>

#include "engine/interface/Graphic.h"

namespace game {

/// Shows one of several graphics that lie in the same place.
class BlendSwitchBetweenGraphics_core : public engine::Component {
public:
  std::vector<engine::Ref<engine::Graphic>> Graphics;
  double AnimationDuration = 0.4;

  /// Shows the graphic with this index. Does nothing for an invalid index.
  void SwitchTo(int index, bool animating);
};

}  // namespace game
