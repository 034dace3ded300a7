#pragma once

#include "game/gameplay/controller/panels/IPauseMenuController.h"
#include "game/shell/menu/PauseMenuWindow.h"

namespace game {

class ReadableGame;

enum class WindowToLoad : int32_t;

/// Does what the player chooses in the pause menu of a running game.
class PauseMenuController : public engine::Component, public IPauseMenuController {
protected:
  void OnEnabled() override;

private:
  void onButtonClicked(PauseMenuButton button);
  void showMenuWindow(WindowToLoad window);
  void askToLeaveTutorial();
  void askToStartAgain();
};

/// Starts a new game with the same players, map and rules, or the tutorial again.
void StartGameAgain(const ReadableGame& model);

}  // namespace game
