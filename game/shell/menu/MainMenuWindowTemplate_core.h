#pragma once

#include "engine/interface/Element.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/input/SelectableComponent.h"

namespace engine {
class TextField;
}

namespace game {

class CustomInteractabilityButton_core;

/// Base of all windows of a menu. MainMenuNavigator_core shows and hides them.
class MainMenuWindowTemplate_core : public engine::Element {
public:
  static constexpr std::string_view RuleLocalizationKeyParamKey = "RW_RuleLocalizationKey";

  // The buttons of the window, which its builder sets. Each may be missing.
  engine::Ref<CustomInteractabilityButton_core> ConfirmButton;
  engine::Ref<CustomInteractabilityButton_core> BackButton;
  engine::Ref<CustomInteractabilityButton_core> HelpButton;
  /// The component that keyboard and gamepad select when the window opens.
  engine::Ref<SelectableComponent> DefaultSelectableComponent;
  /// The key of the title in the rulebook under which this window is explained.
  std::string ViewSpecificRuleLocalizationKey;
  /// The navigator that shows and hides this window. If it isn't set, the nearest navigator on a node above is used.
  engine::Ref<MainMenuNavigator_core> Navigator;

  /// Sets the window to which the back button leads. Null stands for the default screen.
  void SetPreviousWindow(MainMenuWindowTemplate_core* window) { previousWindow = window; }
  MainMenuWindowTemplate_core* PreviousWindow() const { return previousWindow.Get(); }
  /// Sets the component that is selected when the window is shown again.
  void SetLastSelectableComponent(SelectableComponent* selectable) { lastSelectable = selectable; }
  /// Sets the control that is selected when the window is shown again.
  void RememberSelection(const engine::Component& control);
  /// A window that has to be opened first and then leads to this one, for example a sign-in. Null if there is none.
  virtual MainMenuWindowTemplate_core* Detour() { return nullptr; }
  /// Selects the first component for keyboard and gamepad. Returns false if there is none, or if the mouse is in use.
  virtual bool SelectDefaultSelectable();

  void SwitchToWindow(MainMenuWindowTemplate_core* targetWindow, const WindowParameters& parameters = {});
  void BackToPreviousWindow();

  // The navigator shows and hides the window by these two functions.
  engine::Routine Show(WindowParameters parameters);
  engine::Routine Hide();

protected:
  /// The parameters with which the window was last shown.
  const WindowParameters& showParameters() const { return parameters; }
  /// Whether this menu has a rulebook. Without a rulebook, the help button is hidden.
  bool hasRulebook() const { return Navigator && Navigator->FindWindow(WindowToLoad::Rulebook); }
  MenuContext context() const { return Navigator ? Navigator->Context : MenuContext::NoType; }

  virtual void OnBackButtonClicked() { BackToPreviousWindow(); }
  virtual void OnConfirmButtonClicked() {}
  virtual void OnHelpButtonClicked();
  virtual void onControllerButtonDown(ActionType buttonType, int controllerId);
  /// Whether Escape closes the window. A window that waits for a key overrides this.
  virtual bool hearsEscape() const { return true; }

  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;

private:
  void pressEscape();
  void leave();
  void pressBack();
  void watchSelection();

  engine::Ref<MainMenuWindowTemplate_core> previousWindow;
  engine::Ref<SelectableComponent> lastSelectable;
  WindowParameters parameters;
  /// Whether the user has already gone back while the window before was fading out.
  bool isLeftAtOnce = false;
  /// Seconds for which nothing has been selected.
  double unselectedFor = 0;
};

/// Presses a control in the way in which keyboard and gamepad do.
void Submit(const engine::Ref<engine::Component>& control);

}  // namespace game
