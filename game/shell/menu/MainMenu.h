#pragma once

#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

/// The main menu. Escape asks whether the user wants to quit the program.
class MainMenu : public MainMenuWindowTemplate_core {
public:
  static void AskToExit(bool isTutorial = false);

protected:
  void OnUpdate() override;
};

}  // namespace game
