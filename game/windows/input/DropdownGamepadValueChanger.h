#pragma once

#include <vector>

#include "engine/interface/DropDown.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// Lets the gamepad buttons NextTab and PrevTab step through the options of a selected drop-down without opening it.
class DropdownGamepadValueChanger : public engine::Component {
public:
  engine::Ref<engine::DropDown> DropDown;
  engine::Ref<SelectableComponent> Selectable;
  std::vector<engine::Ref<engine::Node>> HideInGamepadController;
  /// The signs for the two buttons. They are shown while the drop-down is selected by a gamepad.
  std::vector<engine::Ref<engine::Node>> GamepadIcons;

protected:
  void OnEnabled() override;

private:
  void refresh();
  void onButtonDown(ActionType action, int controllerId);
};

/// Chooses the option that is `step` places after the present one. The first option follows the last one.
void StepThroughOptions(engine::DropDown& dropDown, int step);
/// Whether a drop-down is selected. It then reacts to NextTab and PrevTab itself, so that its window mustn't.
bool IsDropDownSelected();

}  // namespace game
