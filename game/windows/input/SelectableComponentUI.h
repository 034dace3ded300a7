#pragma once

#include "game/windows/input/SelectableComponent.h"

namespace engine {
class TextField;
}

namespace game {

/// Lets keyboard and gamepad select the control on the same node, and press it with Confirm. An unavailable control can
/// be pressed, too: it tells why it is unavailable.
class SelectableComponentUI : public SelectableComponent {
public:
  bool PlaySoundOnEnter = true;
  /// Whether the control looks as if the mouse were over it while it is selected.
  bool HoverEventEnabled = true;

  bool IsActive() const override;
  void ForceClick() { onButtonDown(ActionType::Confirm, -1); }
  /// Whether the text field on the same node is being edited.
  bool HasFocusedInputField() const;

protected:
  void OnDisabled() override;
  void onConfirmClicked(bool autoClick) override;
  void onEnter() override;
  void onExit() override;
  void onTooltipValueChanged(bool value) override;

private:
  void hover(bool isOver);

  /// The subscription to OnSelectionVisibilityChanged while the component is selected.
  engine::Subscription selectionVisibility;
  bool isHovered = false;
};

}  // namespace game
