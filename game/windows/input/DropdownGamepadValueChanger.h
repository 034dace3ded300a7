#pragma once

#include <vector>

#include "engine/interface/DropDown.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// The buttons for tabs step through the options of a drop-down that is selected, without opening it.
class DropdownGamepadValueChanger : public engine::Component {
public:
  engine::Ref<engine::DropDown> DropDown;
  engine::Ref<SelectableComponent> Selectable;
  std::vector<engine::Ref<engine::Node>> HideInGamepadController;

protected:
  void OnEnabled() override;

private:
  void apply(ControllType type);
  void onButtonDown(ActionType action, int controllerId);
};

/// After the last option comes the first.
void StepThroughOptions(engine::DropDown& dropDown, int step);

}  // namespace game
