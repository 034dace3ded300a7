#pragma once

#include "engine/interface/ToggleGroup.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

class LanguageToggle_core;

/// Lets the user choose among the languages of the program.
class SelectLanguageWindow : public MainMenuWindowTemplate_core {
public:
  /// Builds the row of a language.
  engine::Builder BuildToggle;
  engine::Ref<engine::Node> LanguageOptionsContainer;

protected:
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void initToggles();

  std::vector<engine::Ref<LanguageToggle_core>> languagesToggles;
};

}  // namespace game
