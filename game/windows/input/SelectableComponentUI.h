#pragma once

#include "game/windows/input/SelectableComponent.h"

namespace engine {
class TextField;
}

namespace game {

/// Selects the control on the same node: Confirm presses it.
class SelectableComponentUI : public SelectableComponent {
public:
  bool PlaySoundOnEnter = true;
  /// Whether the control looks as if the mouse were over it while it is selected.
  bool HoverEventEnabled = true;
  /// Otherwise an unavailable control can be selected too, and tells why when it is pressed.
  bool PassedWhenUnavailable = false;

  bool IsActive() const override;
  void ForceClick() { onButtonDown(ActionType::Confirm, -1); }
  /// The user writes in the text field on the same node.
  bool HasFocusedInputField() const;

protected:
  void OnDisabled() override;
  void onConfirmClicked(bool autoClick) override;
  void onEnter() override;
  void onExit() override;
  void onTooltipValueChanged(bool value) override;

private:
  void hover(bool isOver);

  /// While it is selected.
  engine::Subscription selectionVisibility;
  bool isHovered = false;
};

}  // namespace game
