#include "game/windows/controls/tooltips/TooltipTriggerBase.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Toggle.h"
#include "game/windows/controls/tooltips/TooltipBase.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void TooltipTriggerBase::OnCreated() {
  const auto dismiss = [this] {
    if (!PadlinkDozezInputManager::Instance().TooltipsAlwaysVisible()) Dissmiss();
  };
  if (auto* button = GetNode().FindBelow<engine::Button>(engine::Search::All)) Listen(button->Clicked, dismiss);
  // Hides the tooltip, which would cover what the toggle has opened.
  if (auto* toggle = GetNode().Find<engine::Toggle>()) Listen(toggle->Changed, [dismiss](bool) { dismiss(); });
}

void TooltipTriggerBase::Dissmiss() {
  TooltipBase::DismissOf(GetNode());
}

void TooltipTriggerBase::OnEnabled() {
  // For keyboard and gamepad, the input manager requests the tooltip of the selected element. If only parts of the
  // element have tooltips, the first one is shown.
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnTooltipRequested, [this](engine::Node* wanted) {
    const bool isPart = wanted && (&GetNode() == wanted || GetNode().IsBelow(*wanted));
    const bool isShown = isPart && wanted->FindBelow<TooltipTriggerBase>() == this && Show();
    if (!isShown) Dissmiss();
  });
}

void TooltipTriggerBase::OnPointerEnter(engine::Pointer&) {
  // If the pointer returns within a frame, the tooltip is not shown again.
  if (!pointerDown && GetScene().GetClock().Frame() - onExitFrameNumber > 1) Show();
}

void TooltipTriggerBase::OnPointerExit(engine::Pointer&) {
  onExitFrameNumber = GetScene().GetClock().Frame();
  Dissmiss();
}

void TooltipTriggerBase::OnPointerDown(engine::Pointer& pointer) {
  if (pointer.IsPrimary()) pointerDown = true;
}

void TooltipTriggerBase::OnPointerUp(engine::Pointer& pointer) {
  if (pointer.IsPrimary()) pointerDown = false;
}

TooltipTriggerBase::PositionParameters TooltipTriggerBase::getPositionParameters() const {
  struct Side {
    glm::vec2 OfElement, OfTooltip;
  };
  constexpr Side Sides[] = {
      {{0.5f, 1}, {0.5f, 0}}, {{1, 0.5f}, {0, 0.5f}}, {{0.5f, 0}, {0.5f, 1}}, {{0, 0.5f}, {1, 0.5f}}};
  const auto& [element, tooltip] = Sides[static_cast<size_t>(TooltipPinnedPivot)];
  const auto& rectangle = GetRectangle();
  const glm::vec2 point = rectangle.LocalRect().Min + rectangle.Size() * element + glm::vec2(0, Rise);
  const glm::vec3 world = rectangle.PointToWorld({point, 0});
  const auto* canvas = GetNode().FindAbove<engine::Canvas>();
  return {canvas ? canvas->ToScreen(world) : glm::vec2(world), tooltip};
}

}  // namespace game
