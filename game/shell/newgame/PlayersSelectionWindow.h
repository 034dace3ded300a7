#pragma once

#include "engine/interface/PictureView.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/newgame/PlayersSetup.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"

namespace game {

/// The last step to a local game: the user chooses who plays. Its confirm button starts the game.
class PlayersSelectionWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<game::PlayersSetup> PlayersSetup;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  /// Fills while the button for the start is held.
  engine::Ref<engine::PictureView> StartGameImage;
  /// Seconds for which the button for the start has to be held.
  double FullTime = 0.5;

  bool SelectDefaultSelectable() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnConfirmButtonClicked() override { PlayersSetup->StartGame(); }
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void showHeldTime(double seconds);

  double heldTime = 0;
  bool isHeld = false;
};

}  // namespace game
