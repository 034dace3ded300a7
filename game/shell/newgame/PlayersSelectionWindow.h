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
  /// The picture that fills while the user holds the button that starts the game.
  engine::Ref<engine::PictureView> StartGameImage;
  /// Seconds for which the user has to hold the button that starts the game.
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
