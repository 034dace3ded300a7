#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/TextField.h"
#include "game/foundation/NewGameData_core.h"

namespace game {

/// A seat of a new game: who plays which colour, under which name.
class PlayerSlot : public engine::Component {
public:
  /// The button that removes the seat. It is missing in a team, which has one button for both seats.
  engine::Ref<engine::Button> DeleteButton;
  engine::Ref<engine::Button> IconButton;
  engine::Ref<engine::PictureView> PlayerIconImage;
  engine::Ref<engine::PictureView> ColorblindIconImage;
  engine::Ref<engine::DropDown> PlayerTypeDropdown;
  engine::Ref<engine::TextField> PlayerNameInputField;

  engine::Event<void(PlayerSlot& sender)> OnDeleteClicked;
  engine::Event<void(PlayerSlot& sender)> OnIconClicked;
  /// Raised when the user has chosen another type or another name.
  engine::Event<void(PlayerSlot& sender)> OnSeatChanged;

  /// Shows a seat. In a team, it has the colour of the team.
  void Setup(const NewPlayerData_core& newSeat, bool inTeam);
  const NewPlayerData_core& Seat() const { return seat; }
  void NextPlayerType() { stepPlayerType(1); }
  void PrevPlayerType() { stepPlayerType(-1); }

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void show();
  void stepPlayerType(int step);

  NewPlayerData_core seat;
  bool isInTeam = false;
};

}  // namespace game
