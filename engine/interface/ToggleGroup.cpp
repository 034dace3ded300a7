#include "engine/interface/ToggleGroup.h"

#include <algorithm>

#include "engine/interface/Toggle.h"

namespace engine {

Toggle* ToggleGroup::Active() const {
  const auto found = std::ranges::find_if(members, &Toggle::IsOn);
  return found == members.end() ? nullptr : *found;
}

bool ToggleGroup::HasOthersOn(const Toggle& toggle) const {
  return std::ranges::any_of(members, [&](const Toggle* member) { return member != &toggle && member->IsOn(); });
}

void ToggleGroup::SwitchAllOff() {
  const bool allowedNone = std::exchange(AllowsNone, true);
  for (Toggle* toggle : std::vector(members)) toggle->SetOn(false);
  AllowsNone = allowedNone;
}

}  // namespace engine
