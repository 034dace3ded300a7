#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// The window at the end of the tutorial, which asks what the player wants to do next.
class EndTutorialController : public engine::Element {
public:
  engine::Ref<CustomInteractabilityButton_core> BackButton, MainMenuButton, NewGameButton;
  engine::Ref<engine::ElementGroup> Group;
  /// The gamepad's button that leads to the window. Shown while something else is selected.
  engine::Ref<engine::PictureView> RightStickGamepadIcon;

  /// Selects the first button for players without a mouse.
  void SelectDefaultSelectable() const;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnLateUpdate() override;
};

EndTutorialController& AddEndOfTutorial(engine::Node& screen);

}  // namespace game
