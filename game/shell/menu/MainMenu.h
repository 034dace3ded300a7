#pragma once

#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

/// The home of the program. Escape asks whether the user wants to leave it.
class MainMenu : public MainMenuWindowTemplate_core {
public:
  static void AskToExit();

protected:
  void OnCreated() override;
  void OnUpdate() override;
};

}  // namespace game
