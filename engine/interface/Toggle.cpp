#include "engine/interface/Toggle.h"

#include "engine/interface/Graphic.h"

namespace engine {

void Toggle::SetGroup(const Ref<ToggleGroup>& value) {
  leave();
  group = value;
  if (IsEnabled()) join();
}

void Toggle::SetCheckMark(const Ref<Graphic>& graphic) {
  checkMark = graphic;
  showMark(true);
}

void Toggle::OnPointerClick(Pointer& pointer) {
  if (pointer.IsPrimary()) OnSubmitted();
}

void Toggle::OnSubmitted() {
  if (IsInteractable()) SetOn(!on);
}

void Toggle::OnEnabled() {
  Control::OnEnabled();
  join();
  showMark(true);
}

void Toggle::OnDisabled() {
  leave();
  Control::OnDisabled();
}

void Toggle::set(bool value, bool tell) {
  if (on == value) return;
  if (group && IsEnabled() && !value && !group->AllowsNone && !group->HasOthersOn(*this)) return;
  on = value;
  if (on) switchOthersOff(tell);
  showMark(false);
  if (tell) Changed(on);
}

void Toggle::join() {
  if (!group) return;
  group->members.push_back(this);
  if (on) switchOthersOff(true);
}

void Toggle::switchOthersOff(bool tell) {
  if (!group || !IsEnabled()) return;
  for (Toggle* other : std::vector(group->members)) {
    if (other != this) other->set(false, tell);
  }
}

void Toggle::leave() {
  if (group) std::erase(group->members, this);
}

void Toggle::showMark(bool instant) {
  if (checkMark) checkMark->FadeTint({1, 1, 1, on ? 1 : 0}, instant ? 0 : Colors().FadeTime);
}

}  // namespace engine
