#include "game/windows/controls/buttons/HoldToPress.h"

#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// Seconds for which the button has to be held.
constexpr double HoldTime = 0.5;

}  // namespace

void HoldToPress::OnEnabled() {
  reset();
  auto& input = PadlinkDozezInputManager::Instance();
  const auto holdIfMeant = [this, &input](ActionType action, int) {
    if (action != Button) return;
    if (IsMeant ? IsMeant() : input.CanControllerButtonsBeProceededInWindows()) hold();
  };
  // A press that ends within its frame is only reported by the first event.
  ListenWhileEnabled(input.OnButtonDown, holdIfMeant);
  ListenWhileEnabled(input.OnButtonPressed, holdIfMeant);
}

void HoldToPress::hold() {
  const double held = PadlinkDozezInputManager::Instance().HeldFor(Button);
  // After a pause, for example behind a pop-up, the hold begins anew.
  if (lastFrame == 0) heldBefore = held;
  lastFrame = GetScene().GetClock().Frame();
  if (isComplete) return;
  Picture->SetFillAmount(static_cast<float>((held - heldBefore) / HoldTime));
  if (!engine::Clock::IsReached(held - heldBefore, HoldTime)) return;
  isComplete = true;
  Picture->SetFillAmount(0);
  Held();
}

void HoldToPress::OnUpdate() {
  if (lastFrame == 0 || lastFrame == GetScene().GetClock().Frame()) return;
  const bool isLetGo = !isComplete && PadlinkDozezInputManager::Instance().HeldFor(Button) == 0;
  reset();
  if (isLetGo) LetGo();
}

void HoldToPress::reset() {
  lastFrame = 0;
  isComplete = false;
  Picture->SetFillAmount(0);
}

}  // namespace game
