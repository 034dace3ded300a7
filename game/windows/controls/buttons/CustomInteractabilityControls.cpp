/*
 * Adds reactions of single controls to the availability mark, which the base template keeps in a
 * component on the same node.
 */
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

void CustomInteractabilityButton_core::SetCustomInteractable(bool value) {
  // Has to be read before the base call overwrites it; setting the same value again then raises no
  // event.
  const bool before = IsCustomInteractable();
  WithCustomInteractability::SetCustomInteractable(value);
  if (before != value) OnCustomInteractabilityChanged(value);
}

void CustomInteractabilityToggle_core::OnSubmitted() {
  if (IsCustomInteractable()) Toggle::OnSubmitted();
  OnToggleClicked();
}

void CustomInteractabilityInputField_core::editEnded(End how) {
  CustomInputField_core::editEnded(how);
  auto& focus = GetScene().Service<engine::Focus>();
  // A listener to the base's event may already have selected something else, and that selection
  // must stay.
  if (how == End::Submitted && focus.Selected() == &GetNode()) focus.Select(nullptr);
}

void CustomInteractabilityInputField_core::SetFeedbackText(std::string_view text) {
  if (FeedbackText) FeedbackText->SetText(text);
}

void CustomInteractabilityInputField_core::SetFeedbackTextActive(bool active) {
  if (FeedbackText) FeedbackText->GetNode().SetActive(active);
}

}  // namespace game
