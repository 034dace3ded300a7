#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Base of components that let a gamepad play a turn. Holding a button confirms or skips the turn, and a filling
/// picture shows the progress. The derived class moves the focus.
class GamepadSelectableController_core : public engine::Component {
public:
  /// A button that has to be held. All parts are optional.
  struct HeldButton {
    engine::Ref<engine::Button> Button;
    /// The icon, which is shown while a gamepad is in use.
    engine::Ref<engine::Node> GamepadIcon;
    engine::Ref<engine::PictureView> PressFillImage;
  };
  HeldButton Confirm;
  HeldButton Skip;
  /// How many seconds a button has to be held.
  double TimeToAction = 1;

  virtual bool IsFocusedOnMap() const = 0;

protected:
  void OnEnabled() override;

  virtual void onControllerButtonDown(ActionType buttonType, int controllerId) = 0;
  virtual void onNotCurrentControllerButtonDown(ActionType buttonType, int controllerId) = 0;
  /// Called in every frame while a button is held.
  virtual void onControllerButtonPressed(ActionType buttonType, int controllerId) = 0;
  virtual void onDirectionSelected(NavigationDirection direction) = 0;

  // These functions count how long the button is held, and press it when the time is over. To be called in every frame
  // while the button is held.
  void processConfirmTurn() { hold(Confirm); }
  void processSkipTurn() { hold(Skip); }

private:
  void hold(const HeldButton& held);
  void onControllTypeChanged(ControllType type);
  void reset();

  double currentPressedTime = 0;
  engine::RoutineHandle resetTimer;
};

}  // namespace game
