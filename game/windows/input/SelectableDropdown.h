#pragma once

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/SelectableComponentUI.h"

namespace game {

/// A drop-down whose open list the keyboard and the gamepad can use. The builder of its entries gives each one a
/// SelectableDropdownListElement.
class SelectableDropdown : public CustomInteractabilityDropdown_core {
protected:
  void OnEnabled() override;

private:
  void attachReferences();
};

/// An option in the open list of a drop-down.
class SelectableDropdownListElement : public SelectableComponentUI {
public:
  /// Where the selection returns to. The drop-down fills it in.
  engine::Ref<SelectableComponent> ParentDropDown;
  /// Nothing is chosen, and the selection returns to the drop-down.
  void CloseList();

protected:
  void OnDisabled() override;
  void onClick(bool autoClick) override;
  void onButtonDown(ActionType action, int controllerId) override;

private:
  void returnToParent();
};

}  // namespace game
