#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"
#include "game/windows/controls/buttons/CustomInteractabilityElement_core.h"
#include "game/windows/controls/fields/CustomInputField_core.h"

namespace game {

/// A control that can be marked as unavailable. A CustomInteractabilityElement_core on the same node holds the mark; it
/// is added if there is none.
template <typename Base>
class WithCustomInteractability : public Base, public ICustomInteractable {
public:
  bool IsCustomInteractable() const override { return element().IsCustomInteractable(); }
  void SetCustomInteractable(bool value) override { element().SetCustomInteractable(value); }
  engine::ControlState CustomSelectionState() const override { return element().CustomSelectionState(); }

protected:
  void ShowState(engine::ControlState state, bool instant) override {
    Base::ShowState(state, instant);
    element().DoStateTransition(state, instant);
  }

private:
  CustomInteractabilityElement_core& element() const {
    if (!known) known = this->GetNode().template Find<CustomInteractabilityElement_core>();
    if (!known) known = this->GetNode().template Add<CustomInteractabilityElement_core>();
    return *known;
  }

  mutable engine::Ref<CustomInteractabilityElement_core> known;
};

class CustomInteractabilityButton_core : public WithCustomInteractability<engine::Button> {
public:
  engine::Event<void(bool customInteractable)> OnCustomInteractabilityChanged;
  void SetCustomInteractable(bool value) override;
};

class CustomInteractabilityDropdown_core : public WithCustomInteractability<engine::DropDown> {};

class CustomInteractabilitySlider_core : public WithCustomInteractability<engine::Slider> {};

/// A toggle that can be marked as unavailable. Clicks don't change its value then.
class CustomInteractabilityToggle_core : public WithCustomInteractability<engine::Toggle> {
public:
  /// Raised at every click, also while the toggle is unavailable.
  engine::Event<void()> OnToggleClicked;
  void OnSubmitted() override;
};

class CustomInteractabilityInputField_core : public WithCustomInteractability<CustomInputField_core> {
public:
  /// A message on what is wrong with the text. May be missing.
  engine::Ref<engine::Label> FeedbackText;
  void SetFeedbackText(std::string_view text);
  void SetFeedbackTextActive(bool active);

protected:
  /// Raises the event for the end of the edit. If the text was submitted, also deselects the field.
  void editEnded(End how) override;
};

}  // namespace game
