#pragma once

#include "game/windows/input/FocusArea.h"

namespace game {

/// Moves the selection between the two areas of the main menu: the list of games, and the upper panel with all other
/// buttons. The shoulder buttons of a gamepad lead to the upper panel and move along it; Back leads to the list.
class MainMenuFocusManager : public engine::Component {
public:
  engine::Ref<FocusArea> MainMenuFocusArea;
  engine::Ref<FocusArea> UpperPanelFocusArea;

protected:
  void OnEnabled() override;

private:
  void onButtonDown(ActionType buttonType);
  void moveAlongUpperPanel(NavigationDirection direction);
};

}  // namespace game
