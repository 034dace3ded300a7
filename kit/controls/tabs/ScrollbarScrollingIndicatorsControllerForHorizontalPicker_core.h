#pragma once

#include "engine/scene/Component.h"

namespace game {

class HorizontalPicker;

/// Shows an arrow on each side of a picker on which there are more elements.
class ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core : public engine::Component {
public:
  engine::Ref<HorizontalPicker> Picker;
  engine::Ref<engine::Node> ScrollbarLeftIndicator;
  engine::Ref<engine::Node> ScrollbarRightIndicator;

protected:
  void OnUpdate() override;
};

}  // namespace game
