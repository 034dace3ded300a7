#pragma once

#include <SDL_scancode.h>

#include <vector>

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace engine {
struct Binding;
}

namespace game {

/// Lets the user choose other keys for the actions that every window knows.
class HotKeysWindow : public MainMenuWindowTemplate_core {
public:
  /// The row of an action. While it waits for a new key, ChooseLabel is shown in place of the present key.
  struct KeyBindingSettings {
    ActionType Action;
    engine::Ref<engine::Button> Button;
    engine::Ref<engine::Label> KeyBindingLabel;
    engine::Ref<engine::Node> ChooseLabel;
    SDL_Scancode Key = SDL_SCANCODE_UNKNOWN;
  };
  std::vector<KeyBindingSettings> KeyBindings;
  engine::Ref<CustomInteractabilityButton_core> ResetButton;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnBackButtonClicked() override;
  void OnConfirmButtonClicked() override { OnBackButtonClicked(); }
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
  bool hearsEscape() const override { return !armed; }

private:
  void readBindings();
  void click(KeyBindingSettings& row);
  void arm(KeyBindingSettings* row);
  void choose(SDL_Scancode key);
  void onResetButtonClicked();
  void refreshButtons();
  std::vector<engine::Binding> chosenMap() const;

  KeyBindingSettings* armed = nullptr;
  int armedInFrame = 0;
  bool anythingWasChanged = false;
};

}  // namespace game
