#include "game/shell/menu/MainMenuWindowTemplate_core.h"

#include "engine/interface/ElementGroup.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/TextField.h"
#include "engine/motion/Motion.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/input/SelectableDropdown.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"

namespace game {

namespace {

/// Seconds without a selection after which the default component is selected.
constexpr double LongestWithoutSelection = 0.25;

}  // namespace

void Submit(const engine::Ref<engine::Component>& control) {
  if (control) engine::Send(control->GetNode(), &engine::SubmitHandler::OnSubmitted);
}

void MainMenuWindowTemplate_core::OnCreated() {
  if (!Navigator) Navigator = GetNode().FindAbove<MainMenuNavigator_core>();
  if (BackButton) Listen(BackButton->Clicked, &MainMenuWindowTemplate_core::OnBackButtonClicked);
  if (ConfirmButton) Listen(ConfirmButton->Clicked, &MainMenuWindowTemplate_core::OnConfirmButtonClicked);
  if (HelpButton) Listen(HelpButton->Clicked, &MainMenuWindowTemplate_core::OnHelpButtonClicked);
  const auto sign = [](const auto& button, std::string_view padButton) {
    if (button) AddGamepadSign(button->GetNode(), padButton, {1, 1});
  };
  sign(BackButton, "XboxOne_B");
  sign(ConfirmButton, "XboxOne_X");
  sign(HelpButton, "XboxOne_Windows");
}

void MainMenuWindowTemplate_core::OnEnabled() {
  if (HelpButton) HelpButton->GetNode().SetActive(hasRulebook());
  AnalyticsParameters told;
  for (const auto& [name, parameter] : parameters) {
    std::visit([&](const auto& value) { told.emplace_back(name, value); }, parameter);
  }
  AnalyticsHelper_core::Instance().LogMainMenuWindowEnter(GetNode().Name, told);
  auto& manager = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(manager.OnButtonDown, &MainMenuWindowTemplate_core::onControllerButtonDown);
}

engine::Routine MainMenuWindowTemplate_core::Show(WindowParameters newParameters) {
  parameters = std::move(newParameters);
  GetNode().SetActive(true);
  auto* group = GetNode().Find<engine::ElementGroup>();
  if (group) {
    group->SetInteractable(true);
    group->SetBlocksHits(true);
  }
  SelectDefaultSelectable();
  // The program may already lead on to another window.
  if (std::exchange(isLeftAtOnce, false) && Navigator->CurrentlyOpenedWindow() == this) Submit(BackButton);
  if (!group) co_return;
  auto fading =
      engine::Move(AlphaOf(*group), 1, {.Duration = MainMenuNavigator_core::FadeTime, .Curve = engine::Ease::Linear});
  auto end = fading.End().Settled();
  co_await end;
}

engine::Routine MainMenuWindowTemplate_core::Hide() {
  if (auto* group = GetNode().Find<engine::ElementGroup>()) {
    group->SetInteractable(false);
    group->SetBlocksHits(false);
    if (GetNode().IsActive()) {
      auto fading = engine::Move(AlphaOf(*group), 0,
                                 {.Duration = MainMenuNavigator_core::FadeTime, .Curve = engine::Ease::Linear});
      auto end = fading.End().Settled();
      co_await end;
    }
    group->SetAlpha(0);
  }
  GetNode().SetActive(false);
}

void MainMenuWindowTemplate_core::SwitchToWindow(MainMenuWindowTemplate_core* targetWindow,
                                                 const WindowParameters& newParameters) {
  // The back button of the target will lead to this window. If the back button of this window still led to the target,
  // the user could only go back and forth between the two.
  if (previousWindow == targetWindow) previousWindow = nullptr;
  if (Navigator) Navigator->SwitchFromWindowToWindow(*this, targetWindow, newParameters);
}

void MainMenuWindowTemplate_core::BackToPreviousWindow() {
  if (!Navigator) return;
  if (previousWindow) {
    Navigator->BackFromWindowToWindow(*this, previousWindow.Get());
  } else {
    Navigator->SwitchToDefaultScreenFromWindow(this);
  }
}

void MainMenuWindowTemplate_core::OnHelpButtonClicked() {
  if (!Navigator) return;
  WindowParameters rules;
  if (!ViewSpecificRuleLocalizationKey.empty()) {
    rules.emplace(RuleLocalizationKeyParamKey, ViewSpecificRuleLocalizationKey);
  }
  Navigator->SwitchToWindow(WindowToLoad::Rulebook, this, rules);
}

void MainMenuWindowTemplate_core::onControllerButtonDown(ActionType buttonType, int /*controllerId*/) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (!manager.CanControllerButtonsBeProceededInWindows()) return;
  const bool hasGamepad = manager.CurrentControllType() == ControllType::CONTROLLER;
  if (buttonType == ActionType::Next) Submit(ConfirmButton);
  if (buttonType == ActionType::Help) Submit(HelpButton);
  // Ignores the action from the keyboard, whose key OnUpdate() handles.
  if (buttonType == ActionType::Back && hasGamepad) pressBack();
}

void MainMenuWindowTemplate_core::OnUpdate() {
  const bool wentDown = PadlinkDozezInputManager::Instance().DidBackKeyGoDown();
  if (wentDown && hearsEscape() && !LoadingPopUpWindow_core::IsShown()) pressEscape();
  watchSelection();
}

void MainMenuWindowTemplate_core::pressEscape() {
  if (auto* popUp = PopUpWindow::GetFirstActivePopupInstance()) {
    if (!popUp->ProceedingHideAnimation()) popUp->OnCancelButtonClicked();
    return;
  }
  auto& manager = PadlinkDozezInputManager::Instance();
  if (manager.WasListOpen()) {
    auto* entry = dynamic_cast<SelectableDropdownListElement*>(manager.CurrentSelectedComponent());
    if (entry) entry->CloseList();
    return;
  }
  if (!manager.CloseCoverByEscape()) leave();
}

/// Ends the editing of a text field if there is one. Otherwise presses the back button.
void MainMenuWindowTemplate_core::leave() {
  auto& focus = GetScene().Service<engine::Focus>();
  if (focus.Selected() && focus.Selected()->Find<engine::TextField>()) {
    focus.Select(nullptr);
  } else {
    pressBack();
  }
}

/// Presses the back button: that of the next window if this one is already fading out.
void MainMenuWindowTemplate_core::pressBack() {
  auto* next = Navigator ? Navigator->CurrentlyOpenedWindow() : nullptr;
  if (next && next != this) {
    // The second press of a double press on the way back mustn't leave one more window.
    next->isLeftAtOnce = next != previousWindow;
  } else {
    Submit(BackButton);
  }
}

void MainMenuWindowTemplate_core::watchSelection() {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  if (selected && selected->GetNode().IsActive()) return;
  unselectedFor += GetScene().GetClock().Delta();
  if (unselectedFor <= LongestWithoutSelection) return;
  unselectedFor = 0;
  SelectDefaultSelectable();
}

void MainMenuWindowTemplate_core::RememberSelection(const engine::Component& control) {
  SetLastSelectableComponent(control.GetNode().Find<SelectableComponent>());
}

bool MainMenuWindowTemplate_core::SelectDefaultSelectable() {
  if (PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::MOUSE_OR_TOUCH) return false;
  SelectableComponent* target = lastSelectable ? lastSelectable.Get() : DefaultSelectableComponent.Get();
  if (!target) return false;
  const bool isContainer = dynamic_cast<SelectableComponentContainer*>(target);
  return target->Enter(isContainer ? NavigationDirection::INVALID : NavigationDirection::RIGHT);
}

}  // namespace game
