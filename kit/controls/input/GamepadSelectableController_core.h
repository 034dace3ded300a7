#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// Base of what lets a gamepad play a turn: the turn is confirmed or skipped by holding a button, and a filling picture
/// shows for how long. Where the focus goes is up to who derives from it.
class GamepadSelectableController_core : public engine::Component {
public:
  /// All of it may be missing.
  struct HeldButton {
    engine::Ref<engine::Button> Button;
    /// Seen while a gamepad is in use.
    engine::Ref<engine::Node> GamepadIcon;
    engine::Ref<engine::PictureView> PressFillImage;
  };
  HeldButton Confirm;
  HeldButton Skip;
  /// Seconds.
  double TimeToAction = 1;

  virtual bool IsFocusedOnMap() const = 0;

protected:
  void OnEnabled() override;

  virtual void onControllerButtonDown(ActionType buttonType, int controllerId) = 0;
  virtual void onNotCurrentControllerButtonDown(ActionType buttonType, int controllerId) = 0;
  /// In every frame while it is held.
  virtual void onControllerButtonPressed(ActionType buttonType, int controllerId) = 0;
  virtual void onDirectionSelected(NavigationDirection direction) = 0;

  // One frame of holding.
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
