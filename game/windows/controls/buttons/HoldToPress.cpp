#include "game/windows/controls/buttons/HoldToPress.h"

#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void HoldToPress::OnEnabled() {
  reset();
  freeSince = GetScene().GetClock().RealTime();
  auto& input = PadlinkDozezInputManager::Instance();
  const auto holdIfMeant = [this](ActionType action, int) {
    if (action == Button && (IsMeant ? IsMeant() : isPressedHere())) hold();
  };
  // A press that ends within its frame is only reported by this event. Another press may have ended in the same frame.
  ListenWhileEnabled(input.OnButtonDown, [this, holdIfMeant](ActionType action, int controllerId) {
    if (action == Button) reset();
    holdIfMeant(action, controllerId);
  });
  ListenWhileEnabled(input.OnButtonPressed, holdIfMeant);
}

/// Whether the button went down while nothing lay over the windows. An earlier press has already done something else,
/// such as to open this window.
bool HoldToPress::isPressedHere() const {
  const auto& input = PadlinkDozezInputManager::Instance();
  const double freeFor = GetScene().GetClock().RealTime() - freeSince;
  return input.CanControllerButtonsBeProceededInWindows() && input.HeldFor(Button) < freeFor;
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
  const auto& input = PadlinkDozezInputManager::Instance();
  const auto& clock = GetScene().GetClock();
  if (!input.CanControllerButtonsBeProceededInWindows()) freeSince = clock.RealTime();
  if (lastFrame == 0 || lastFrame == clock.Frame()) return;
  const bool isLetGo = !isComplete && input.HeldFor(Button) == 0;
  reset();
  if (isLetGo) LetGo();
}

void HoldToPress::reset() {
  lastFrame = 0;
  isComplete = false;
  Picture->SetFillAmount(0);
}

}  // namespace game
