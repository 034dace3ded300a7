/*
 * Turns left and right into steps of the slider, by 1 for whole numbers and otherwise by 0.02, and
 * leaves other directions to the base class.
 */
#include "game/windows/input/SelectableSlider_core.h"

#include "engine/interface/Slider.h"

namespace game {

void SelectableSlider_core::onDirectionSelected(NavigationDirection direction) {
  auto* slider = GetNode().Find<engine::Slider>();
  if (!slider || !Uses(direction)) {
    SelectableComponentUI::onDirectionSelected(direction);
    return;
  }
  const float step = slider->HasWholeNumbers() ? 1 : 0.02f;
  slider->SetValue(slider->Value() + (direction == NavigationDirection::RIGHT ? step : -step));
}

}  // namespace game
