#pragma once

#include "engine/interface/DropDown.h"
#include "engine/interface/Toggle.h"
#include "game/online/menus/MultiplayerWindowTemplate_core.h"
#include "game/online/menus/creation/PlayerSelectableSymbol.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/fields/CustomInputField_core.h"

namespace game {

/// The last window for a new online game: its name, password, number of players and time limit. Creates the room and
/// enters it.
class RoomSettingsWindow : public MultiplayerWindowTemplate_core {
public:
  engine::Ref<CustomInputField_core> RoomNameInputField;
  engine::Ref<engine::Toggle> PasswordProtectedToggle;
  engine::Ref<CustomInputField_core> PasswordInputField;
  engine::Ref<engine::DropDown> MaxPlayersDropdown;
  engine::Ref<engine::DropDown> TimeLimitForMoveDropdown;
  /// Says that all players of a live game stay online until its end. Shown while "live game" is selected as the time
  /// limit.
  engine::Ref<engine::Label> LiveGameWarningText;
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
  /// Closes the loading pop-up after the attempt to enter the new room. Does nothing and returns false if another part
  /// of the user interface, such as the chat, has started the join.
  bool endCreation();

  /// The id of the user for whom the room's name was chosen.
  std::string namedFor;
  /// The index of the selected colour in Symbols.
  size_t lastSymbolID = 0;
  bool isTeamPlay = false;
};

RoomSettingsWindow& AddRoomSettingsWindow(engine::Node& menu);

}  // namespace game
