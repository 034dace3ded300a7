#pragma once

#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/newgame/PlayersSetup.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/buttons/HoldToPress.h"

namespace game {

/// The last step to a local game: the user chooses who plays. Its confirm button starts the game.
class PlayersSelectionWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<game::PlayersSetup> PlayersSetup;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  engine::Ref<HoldToPress> StartHold;

  bool SelectDefaultSelectable() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override { PlayersSetup->StartGame(); }
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
};

}  // namespace game
