/*
 * Moves a scroll view in two ways: by the right stick, and by gliding to the component that was
 * selected last. A change of the selection only notes a target in follow, and OnUpdate does the
 * scrolling frame by frame. There the stick comes first: if it moved the view, the target is
 * dropped, so that the glide doesn't pull back. Changing to mouse or touch drops the target, too.
 */
#include "game/windows/input/SelectableScroll.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/scene/Scene.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/input/WindowCover.h"

namespace game {

namespace {

constexpr float UnitsPerSecond = 1000;
/// Part of the remaining distance that is scrolled per second.
constexpr float GlideSpeed = 10;
constexpr engine::Axis Axes[] = {engine::Horizontal, engine::Vertical};

const SelectableScroll* scrollOf(const SelectableComponent& selectable) {
  return selectable.GetNode().FindAbove<SelectableScroll>();
}

// Only the centre counts, so a component of which less than half is cut off is still seen.
bool isSeen(const SelectableComponent& selectable, const engine::Rectangle& viewport) {
  const auto& place = engine::Rectangle::Of(selectable.GetNode());
  return viewport.LocalRect().Contains(place.ConvertTo(viewport, place.LocalRect().Center()));
}

}  // namespace

void SelectableScroll::OnEnabled() {
  scrollTarget = nullptr;
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnCurrentSelectableComponentChanged,
                     &SelectableScroll::follow);
}

/// Whether the selected component is in this content, and not in another scrolled content within it, such as the list
/// of a drop-down.
bool SelectableScroll::holdsSelection() const {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  return selected && scrollOf(*selected) == this;
}

void SelectableScroll::follow() {
  const auto& manager = PadlinkDozezInputManager::Instance();
  // If the selection leaves this content, the view still scrolls on to the component that was selected last.
  if (manager.CurrentControllType() == ControllType::MOUSE_OR_TOUCH || !holdsSelection()) return;
  scrollTarget = manager.CurrentSelectedComponent()->GetNode();
  // Makes glide check first whether the new target is in sight already, in which case the view
  // stays where it is.
  isGliding = false;
}

void SelectableScroll::OnUpdate() {
  if (PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::MOUSE_OR_TOUCH)
    scrollTarget = nullptr;
  auto* view = GetNode().FindAbove<engine::ScrollView>();
  if (!view) return;
  if (isScrolled() && scroll(*view)) {
    scrollTarget = nullptr;
    if (holdsSelection()) keepSelectionIn(view->Viewport());
  }
  if (scrollTarget) glide(*view);
}

bool SelectableScroll::isScrolled() const {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (manager.CurrentControllType() == ControllType::MOUSE_OR_TOUCH) return false;
  // Doesn't scroll contents behind a pop-up.
  if (!manager.CanControllerButtonsBeProceededInWindows() && !GetNode().FindAbove<WindowCover>()) return false;
  return ScrollsAlways || holdsSelection();
}

bool SelectableScroll::scroll(engine::ScrollView& view) const {
  const glm::vec2& stick = PadlinkDozezInputManager::Instance().RightStick();
  const glm::vec2 size = engine::Rectangle::Of(GetNode()).Size();
  // The distance in this frame, which the division by the content's size turns into a normalized
  // step. With the stick at 1, a frame of 0.02 s and a content 2000 high, that is 20 / 2000 =
  // 0.01.
  const float way = UnitsPerSecond * static_cast<float>(GetScene().GetClock().Delta());
  const glm::vec2 before = view.NormalizedPosition();
  for (const auto axis : Axes) {
    if (!view.ScrollsAlong(axis) || stick[axis] == 0 || size[axis] <= 0) continue;
    view.SetNormalizedPosition(axis, std::clamp(before[axis] + stick[axis] * way / size[axis], 0.f, 1.f));
  }
  // At the end of the content the clamped position stays the same, so pushing further neither
  // drops the target nor changes the selection.
  return view.NormalizedPosition() != before;
}

/// If the user has scrolled away from the selected component, selects one that is in sight. Otherwise the next
/// direction would scroll back.
void SelectableScroll::keepSelectionIn(const engine::Rectangle& viewport) const {
  const auto& selected = *PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  const auto* container = selected.GetNode().FindAbove<SelectableComponentContainer>();
  if (!container || isSeen(selected, viewport)) return;
  auto* closest = container->GetClosest(viewport.PointToWorld({viewport.LocalRect().Center(), 0}));
  // If even the closest component is out of sight, the selection stays where it is.
  if (closest && isSeen(*closest, viewport)) closest->Enter(NavigationDirection::DOWN);
}

void SelectableScroll::glide(engine::ScrollView& view) {
  const auto* showing = view.GetNode().Find<ScrollRectEnsureVisible>();
  auto& target = engine::Rectangle::Of(*scrollTarget);
  // Sight only matters before the glide begins. Once begun, it goes on until the target is
  // centred, instead of stopping when it appears at the edge.
  if (!showing || (!isGliding && showing->IsSeen(target))) {
    scrollTarget = nullptr;
    return;
  }
  isGliding = true;
  const glm::vec2 position = view.NormalizedPosition();
  const glm::vec2 way = showing->GetNormalizedPosition(target, EnsureVisibleType::CENTER) - position;
  // The remaining way in units of the content, so that the end doesn't depend on its length:
  // 0.0004 of a content 2000 high is 0.8, which is near enough to finish in one step.
  const glm::vec2 units = glm::abs(way) * engine::Rectangle::Of(GetNode()).Size();
  const bool isNear = units.x < 1 && units.y < 1;
  // A frame of 0.02 s covers 0.2 of the remaining way, so the glide slows down towards its end.
  // The limit of 1 keeps frames longer than 0.1 s from overshooting.
  const float part = isNear ? 1 : std::min(GlideSpeed * static_cast<float>(GetScene().GetClock().Delta()), 1.f);
  for (const auto axis : Axes) {
    if (view.ScrollsAlong(axis)) view.SetNormalizedPosition(axis, position[axis] + way[axis] * part);
  }
  if (isNear) scrollTarget = nullptr;
}

}  // namespace game
