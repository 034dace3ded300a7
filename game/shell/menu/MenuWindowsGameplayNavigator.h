#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

/// Shows menu windows over a running game. The back button of the first one returns to the game.
class MenuWindowsGameplayNavigator : public MainMenuNavigator_core {
public:
  /// The layer that holds the windows.
  engine::Ref<engine::ElementGroup> MainCanvasGroup;
  engine::Event<void()> OnMenuClose;

  MenuWindowsGameplayNavigator() { Context = MenuContext::Gameplay; }

  void Show(WindowToLoad windowToLoad, const WindowParameters& parameters = {});
  void Close();
  void SwitchToDefaultScreenFromWindow(MainMenuWindowTemplate_core* window) override;
};

/// Adds the layer with its windows to a canvas of the game.
MenuWindowsGameplayNavigator& AddGameplayMenu(engine::Node& canvas);

}  // namespace game
