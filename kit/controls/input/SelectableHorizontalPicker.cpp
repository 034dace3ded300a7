/*
 * Turns each push of the right stick into one step of the picker. The direction event calls page,
 * which sets wasPaged; OnUpdate clears it when the stick's horizontal value drops below one half,
 * which allows the next step.
 */
#include "kit/controls/input/SelectableHorizontalPicker.h"

#include <cmath>

#include "game/windows/controls/tabs/HorizontalPicker.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentUI.h"

namespace game {

void SelectableHorizontalPicker::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnRightStickDirectionSelected,
                     &SelectableHorizontalPicker::page);
}

void SelectableHorizontalPicker::OnUpdate() {
  if (std::abs(PadlinkDozezInputManager::Instance().RightStick().x) < 0.5f) wasPaged = false;
}

void SelectableHorizontalPicker::page(NavigationDirection direction) {
  const bool isRight = direction == NavigationDirection::RIGHT;
  auto* picker = GetNode().Find<HorizontalPicker>();
  // Up and down leave before wasPaged is set, so they don't use up the push.
  if (!picker || wasPaged || (!isRight && direction != NavigationDirection::LEFT)) return;
  wasPaged = true;
  picker->SwitchPickerToElement(picker->CurrentElementID() + (isRight ? 1 : -1), true);
  // Read after the switch, so that the new element is entered.
  const engine::Node* element = picker->CurrentElement();
  if (auto* selectable = element ? element->Find<SelectableComponentUI>() : nullptr) selectable->Enter(direction);
}

}  // namespace game
