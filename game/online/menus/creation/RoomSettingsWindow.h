#pragma once

#include "engine/interface/DropDown.h"
#include "engine/interface/Toggle.h"
#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/online/menus/creation/PlayerSelectableSymbol.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/fields/CustomInputField_core.h"

namespace game {

/// The last step to an online game: who may come, and how long a move may take. It creates the room and enters it.
class RoomSettingsWindow : public MultiplayerWindowTemplate_core {
public:
  engine::Ref<CustomInputField_core> RoomNameInputField;
  engine::Ref<engine::Toggle> PasswordProtectedToggle;
  engine::Ref<CustomInputField_core> PasswordInputField;
  engine::Ref<engine::DropDown> MaxPlayersDropdown;
  engine::Ref<engine::DropDown> TimeLimitForMoveDropdown;
  /// Says what a live game asks of its players.
  engine::Ref<engine::Node> LiveGameWarningText;
  std::vector<engine::Ref<PlayerSelectableSymbol>> Symbols;
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;

  bool SelectDefaultSelectable() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  std::string getUnusedRoomName() const;
  void fillDropdowns();
  void fillPlayers();
  void onPasswordToggleChanged(bool on);
  void onPlayerSymbolClick(size_t id);
  bool isFilledIn();
  void OnJoinedToRoom();
  /// Whether the join that has just ended is that of the new room. The chat can lead into another one.
  bool endCreation();

  /// What was chosen for this game stays while the user reads the rules. Nothing before he has chosen.
  struct Game {
    MapName Map;
    bool IsTeamPlay;
    bool operator==(const Game&) const = default;
  };
  std::optional<Game> chosenFor;
  /// Of the colour that the user wants.
  size_t lastSymbolID = 0;
  bool isTeamPlay = false;
};

RoomSettingsWindow& AddRoomSettingsWindow(engine::Node& menu);

}  // namespace game
