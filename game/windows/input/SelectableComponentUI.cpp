#include "game/windows/input/SelectableComponentUI.h"

#include <glm/common.hpp>

#include "engine/interface/TextField.h"
#include "engine/scene/Scene.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/InputPopUpWindow_core.h"

namespace game {

bool SelectableComponentUI::IsActive() const {
  if (!GetNode().IsActive()) return false;
  const auto* control = GetNode().Find<engine::Control>();
  return !control || control->IsInteractable();
}

bool SelectableComponentUI::HasFocusedInputField() const {
  const auto* field = GetNode().Find<engine::TextField>();
  return field && field->IsEditing();
}

void SelectableComponentUI::OnDisabled() {
  hover(false);
  SelectableComponent::OnDisabled();
}

void SelectableComponentUI::onConfirmClicked(bool autoClick) {
  engine::Node& node = GetNode();
  auto* field = node.Find<engine::TextField>();
  const bool hasGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  if (field && hasGamepad && !node.FindAbove<InputPopUpWindow_core>()) {
    InputPopUpWindow_core::Instance().WriteFor(*field);
  } else {
    // A text field needs the focus to receive keys.
    if (field) GetScene().Service<engine::Focus>().Select(&node);
    engine::Send(node, &engine::SubmitHandler::OnSubmitted);
  }
  onClick(autoClick);
}

void SelectableComponentUI::onEnter() {
  auto& manager = PadlinkDozezInputManager::Instance();
  SelectableComponent::onEnter();
  const auto show = [this, &manager](bool visible) {
    hover(visible);
    if (manager.TooltipsAlwaysVisible()) onTooltipValueChanged(visible);
  };
  selectionVisibility = manager.OnSelectionVisibilityChanged.Subscribe(show);
  show(manager.ShouldShowSelection());
  const bool isStickMoved = glm::any(glm::greaterThan(glm::abs(manager.NavigationDirectionVector()), glm::vec2(0.1f)));
  if (PlaySoundOnEnter && manager.CurrentControllType() == ControllType::CONTROLLER && isStickMoved) {
    FxSingleton_core::Instance().PlayFx("SOUND_ON_ENTER_IN_GAMEPAD");
  }
}

void SelectableComponentUI::onExit() {
  SelectableComponent::onExit();
  selectionVisibility = {};
  hover(false);
  // The tooltip may also have been requested while the selection wasn't shown, and so without a hover.
  if (PadlinkDozezInputManager::Instance().TooltipsAlwaysVisible()) onTooltipValueChanged(false);
}

void SelectableComponentUI::onTooltipValueChanged(bool value) {
  PadlinkDozezInputManager::Instance().OnTooltipRequested(value ? &GetNode() : nullptr);
}

void SelectableComponentUI::hover(bool isOver) {
  if (isHovered == isOver || (isOver && !HoverEventEnabled)) return;
  isHovered = isOver;
  engine::Pointer pointer;
  if (isOver) {
    engine::Send(GetNode(), &engine::PointerEnterHandler::OnPointerEnter, pointer);
  } else {
    engine::Send(GetNode(), &engine::PointerExitHandler::OnPointerExit, pointer);
  }
}

}  // namespace game
