/*
 * Turns a gamepad button that is held long enough into a submit of an interface button. While
 * enabled, it passes the manager's events to the derived class, which calls processConfirmTurn or
 * processSkipTurn in each frame of a hold. Both lead to hold, which adds up frame times in one
 * counter shared by the two buttons. A short timer, restarted by each call, runs reset once the
 * calls stop.
 */
#include "kit/controls/input/GamepadSelectableController_core.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// The time, in seconds after the last call of `hold`, from which on a button counts as released. Its progress is then
/// reset.
constexpr double TimeToReset = 0.05;

void showProgress(const GamepadSelectableController_core::HeldButton& held, double part) {
  if (held.PressFillImage) held.PressFillImage->SetFillAmount(static_cast<float>(part));
}

}  // namespace

void GamepadSelectableController_core::OnEnabled() {
  auto& manager = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(manager.OnButtonDown, &GamepadSelectableController_core::onControllerButtonDown);
  ListenWhileEnabled(manager.OnNotCurrentControllerButtonDown,
                     &GamepadSelectableController_core::onNotCurrentControllerButtonDown);
  ListenWhileEnabled(manager.OnButtonPressed, &GamepadSelectableController_core::onControllerButtonPressed);
  ListenWhileEnabled(manager.OnDirectionSelected, &GamepadSelectableController_core::onDirectionSelected);
  ListenWhileEnabled(manager.OnControllTypeChanged, &GamepadSelectableController_core::onControllTypeChanged);
  // Sets the icons for the current device at once, without waiting for a change event.
  onControllTypeChanged(manager.CurrentControllType());
  reset();
}

void GamepadSelectableController_core::onControllTypeChanged(ControllType type) {
  for (const auto* held : {&Confirm, &Skip}) {
    if (held->GamepadIcon) held->GamepadIcon->SetActive(type == ControllType::CONTROLLER);
  }
}

void GamepadSelectableController_core::hold(const HeldButton& held) {
  if (!IsEnabled()) return;
  resetTimer.Stop();
  currentPressedTime += GetScene().GetClock().Delta();
  showProgress(held, std::min(currentPressedTime / TimeToAction, 1.0));
  if (currentPressedTime >= TimeToAction) {
    // The count starts anew, so a button that stays down submits again after another TimeToAction.
    currentPressedTime = 0;
    if (held.Button) {
      // The submit runs in the next frame, outside the handling of the input event. The lambda
      // holds its own copy of the reference.
      StartRoutine(engine::Later(engine::NextFrame(),
                                 engine::BoundTo(*held.Button, [button = held.Button] { button->OnSubmitted(); })));
    }
  }
  StartRoutine(engine::Later(engine::Seconds(TimeToReset), [this] { reset(); }), resetTimer);
}

void GamepadSelectableController_core::reset() {
  currentPressedTime = 0;
  showProgress(Confirm, 0);
  showProgress(Skip, 0);
}

}  // namespace game
