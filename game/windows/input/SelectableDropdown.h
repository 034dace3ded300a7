#pragma once

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/SelectableComponentUI.h"

namespace game {

/// A drop-down list in which the player can choose with the keyboard or a gamepad, too. The function that builds its
/// options has to add a SelectableDropdownListElement to each option.
class SelectableDropdown : public CustomInteractabilityDropdown_core {
protected:
  void OnEnabled() override;

private:
  void attachReferences();
};

/// An option in the open list of a drop-down.
class SelectableDropdownListElement : public SelectableComponentUI {
public:
  /// The component that is selected when the list closes. It is set by the drop-down.
  engine::Ref<SelectableComponent> ParentDropDown;
  /// Closes the list without choosing an option.
  void CloseList();

protected:
  void OnDisabled() override;
  void onClick(bool autoClick) override;
  void onButtonDown(ActionType action, int controllerId) override;

private:
  void returnToParent();
};

}  // namespace game
