#pragma once

#include "engine/scene/Component.h"

namespace game {

class HorizontalPicker;

/// Arrows beside a picker where it has more elements.
class ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core : public engine::Component {
public:
  engine::Ref<HorizontalPicker> Picker;
  engine::Ref<engine::Node> ScrollbarLeftIndicator;
  engine::Ref<engine::Node> ScrollbarRightIndicator;

protected:
  void OnUpdate() override;
};

}  // namespace game
