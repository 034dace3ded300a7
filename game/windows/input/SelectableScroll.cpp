#include "game/windows/input/SelectableScroll.h"

#include <algorithm>

#include "engine/interface/ScrollView.h"
#include "engine/scene/Scene.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/WindowCover.h"

namespace game {

namespace {

constexpr float UnitsPerSecond = 1000;

}  // namespace

void SelectableScroll::OnUpdate() {
  auto* view = GetNode().FindAbove<engine::ScrollView>();
  if (!view || !isScrolled()) return;
  const glm::vec2& stick = PadlinkDozezInputManager::Instance().RightStick();
  const glm::vec2 size = engine::Rectangle::Of(GetNode()).Size();
  const float way = UnitsPerSecond * static_cast<float>(GetScene().GetClock().Delta());
  for (const auto axis : {engine::Horizontal, engine::Vertical}) {
    if (!view->ScrollsAlong(axis) || stick[axis] == 0 || size[axis] <= 0) continue;
    const float position = view->NormalizedPosition()[axis] + stick[axis] * way / size[axis];
    view->SetNormalizedPosition(axis, std::clamp(position, 0.f, 1.f));
  }
}

bool SelectableScroll::isScrolled() const {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (manager.CurrentControllType() == ControllType::MOUSE_OR_TOUCH) return false;
  // What lies below a pop-up stays where it is.
  return manager.CanControllerButtonsBeProceededInWindows() || GetNode().FindAbove<WindowCover>();
}

}  // namespace game
