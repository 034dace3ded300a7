/*
 * Shows a seat of a new game and lets the user change its type and name. The slot works on its own
 * copy, `seat`: a change is written there first and then announced by OnSeatChanged, so that a
 * listener reads the new value from Seat(). Clicks on the icon and the delete button are only
 * passed on, with the slot as sender. Showing a seat sets the controls quietly and so raises none
 * of these events.
 */
#include "game/shell/newgame/PlayerSlot.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/windows/input/DropdownGamepadValueChanger.h"
#include "game/windows/look/PlayerTint.h"

namespace game {

namespace {

/// The options of the drop-down, in their order.
constexpr PlayerType Types[] = {PlayerType::Human, PlayerType::AIEasy, PlayerType::AIMedium, PlayerType::AIHard};

}  // namespace

void PlayerSlot::OnCreated() {
  if (DeleteButton) Listen(DeleteButton->Clicked, [this] { OnDeleteClicked(*this); });
  Listen(IconButton->Clicked, [this] { OnIconClicked(*this); });
  Listen(PlayerTypeDropdown->Changed, [this](int option) {
    // The index of the option is the index in Types, so option 2 means AIMedium.
    seat.PlayerType = Types[option];
    OnSeatChanged(*this);
  });
  Listen(PlayerNameInputField->Changed, [this](const std::string& name) {
    seat.PlayerName = name;
    OnSeatChanged(*this);
  });
}

/// Shows the seat again, because the language or the colour-blind mode may have changed.
void PlayerSlot::OnEnabled() {
  // A seat with an invalid colour isn't shown, as there is no player whose icon and tint could be
  // looked up.
  if (seat.PlayerColor != PlayerColor::Invalid) show();
}

void PlayerSlot::Setup(const NewPlayerData_core& newSeat, bool inTeam) {
  seat = newSeat;
  isInTeam = inTeam;
  show();
}

void PlayerSlot::show() {
  std::vector<engine::DropDown::Option> options;
  for (const auto type : Types) {
    options.push_back({LocalizationHelper::GetLocalizedPlayerType(type), SpritesManager::GetSpriteForPlayerType(type)});
  }
  PlayerTypeDropdown->SetOptions(std::move(options));
  // Turns the type into its index, for example AIHard into 3. The type must be one of Types: for
  // another one, the result would be 4, which is past the last option.
  PlayerTypeDropdown->SetValueQuietly(static_cast<int>(std::ranges::find(Types, seat.PlayerType) - std::begin(Types)));
  PlayerNameInputField->SetTextQuietly(seat.PlayerName);

  const auto color = seat.PlayerColor;
  PlayerIconImage->SetPicture(SpritesManager::GetSpriteForPlayerIcon(color));
  PlayerIconImage->SetColor(TintOf(color, isInTeam));
  // The sign tells the partners of a team apart without relying on colour alone, so a single seat
  // doesn't need it.
  const bool hasTeamSign = isInTeam && GlobalPrefs_core::Instance().ColorblindModeOn.Get();
  ColorblindIconImage->GetNode().SetActive(hasTeamSign);
  if (!hasTeamSign) return;
  ColorblindIconImage->SetPicture(SpritesManager::GetTeamIcon(color));
  ColorblindIconImage->SetColor(TintOfPartner(color));
}

void PlayerSlot::stepPlayerType(int step) {
  StepThroughOptions(*PlayerTypeDropdown, step);
}

}  // namespace game
