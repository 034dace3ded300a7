#include "game/windows/input/FocusArea.h"

#include "engine/scene/Node.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"

namespace game {

void FocusArea::OnEnabled() {
  auto& manager = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(manager.OnCurrentSelectableComponentChanged, [this] {
    if (IsInFocus()) lastSelected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  });
}

bool FocusArea::IsInFocus() const {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  return selected && selected->GetNode().IsBelow(GetNode());
}

bool FocusArea::Enter() {
  if (lastSelected && lastSelected->IsActive()) return lastSelected->Enter(NavigationDirection::DOWN);
  return GetNode().Find<SelectableComponentContainer>()->Enter(NavigationDirection::INVALID);
}

}  // namespace game
