#pragma once

#include "engine/interface/Element.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/input/SelectableComponent.h"

namespace engine {
class TextField;
}

namespace game {

class CustomInteractabilityButton_core;

/// One window of a menu. Its navigator shows and hides it.
class MainMenuWindowTemplate_core : public engine::Element {
public:
  static constexpr std::string_view RuleLocalizationKeyParamKey = "RW_RuleLocalizationKey";

  // Its parts. All of them may be missing.
  engine::Ref<CustomInteractabilityButton_core> ConfirmButton;
  engine::Ref<CustomInteractabilityButton_core> BackButton;
  engine::Ref<CustomInteractabilityButton_core> HelpButton;
  /// Where the selection of keyboard and gamepad stands at first.
  engine::Ref<SelectableComponent> DefaultSelectableComponent;
  /// The place in the rulebook that explains this window.
  std::string ViewSpecificRuleLocalizationKey;
  /// The one above if it is not set.
  engine::Ref<MainMenuNavigator_core> Navigator;

  /// Where the way back leads; none for the default screen.
  void SetPreviousWindow(MainMenuWindowTemplate_core* window) { previousWindow = window; }
  MainMenuWindowTemplate_core* PreviousWindow() const { return previousWindow.Get(); }
  /// The selection returns there when the window is shown again.
  void SetLastSelectableComponent(SelectableComponent* selectable) { lastSelectable = selectable; }
  /// The same for the component on the node of a control.
  void RememberSelection(const engine::Component& control);
  /// What opens in place of this window when it is asked for, and then leads on to it: a sign-in, for example.
  virtual MainMenuWindowTemplate_core* Detour() { return nullptr; }
  /// False where nothing can be selected, or the mouse is in use.
  virtual bool SelectDefaultSelectable();

  void SwitchToWindow(MainMenuWindowTemplate_core* targetWindow, const WindowParameters& parameters = {});
  void BackToPreviousWindow();

  // For the navigator.
  engine::Routine Show(WindowParameters parameters);
  engine::Routine Hide();

protected:
  /// What the window was last shown with.
  const WindowParameters& showParameters() const { return parameters; }
  /// Otherwise nothing offers help.
  bool hasRulebook() const { return Navigator && Navigator->FindWindow(WindowToLoad::Rulebook); }
  MenuContext context() const { return Navigator ? Navigator->Context : MenuContext::NoType; }

  virtual void OnBackButtonClicked() { BackToPreviousWindow(); }
  virtual void OnConfirmButtonClicked() {}
  virtual void OnHelpButtonClicked();
  virtual void onControllerButtonDown(ActionType buttonType, int controllerId);
  /// Whether Escape leads back. A window that waits for a key wants it for itself.
  virtual bool hearsEscape() const { return true; }

  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;

private:
  void pressEscape();
  void leave();
  void watchSelection();

  engine::Ref<MainMenuWindowTemplate_core> previousWindow;
  engine::Ref<SelectableComponent> lastSelectable;
  WindowParameters parameters;
  /// Seconds without a selection.
  double unselectedFor = 0;
};

/// Sends a submit to the control, as keyboard and gamepad do.
void Submit(const engine::Ref<engine::Component>& control);

}  // namespace game
