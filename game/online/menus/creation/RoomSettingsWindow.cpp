/*
 * Lets the user set up an online room and asks the server to create it. Each opening resets the
 * drop-down lists and the password, but keeps the chosen colour and, for the same user, the room's
 * name. The chosen options are turned back into values by Limits and playersOf, so the lists must
 * be filled in the same order. Confirming marks the request in JoinTrigger; the answer arrives as
 * an event, which endCreation accepts only while that mark is set. Success then claims the colour
 * and opens the room, and failure shows the server's message.
 */
#include "game/online/menus/creation/RoomSettingsWindow.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/maps/RulesModulesDataHelper.h"
#include "game/foundation/StringValider.h"
#include "game/online/menus/RoomOptionTexts.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Modules.h"
#include "game/rules/model/NewGameData.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// The time limits in the order of the drop-down list.
constexpr TimeLimitForMove Limits[] = {TimeLimitForMove::LiveGame,  TimeLimitForMove::NoLimit,
                                       TimeLimitForMove::OneDay,    TimeLimitForMove::TwoDays,
                                       TimeLimitForMove::ThreeDays, TimeLimitForMove::OneWeek};
// An index in Limits, here that of TwoDays. It has to follow any change of the order there.
constexpr int UsualLimit = 3;

// Turns an option of the players' list into a number of players. In team play, option 0 stands for
// two teams: with teams of two, option 1 would give 2 * (1 + 2) = 6 players. Otherwise option 0 is
// the smallest number allowed.
int playersOf(int option, bool isTeamPlay) {
  return isTeamPlay ? LogicConsts::PlayersInTeam * (option + 2) : option + LogicConsts::MinPlayersNumber;
}

}  // namespace

void RoomSettingsWindow::OnCreated() {
  MultiplayerWindowTemplate_core::OnCreated();
  for (size_t id = 0; id < Symbols.size(); ++id) {
    Listen(Symbols[id]->SymbolButton->Clicked, [this, id] { onPlayerSymbolClick(id); });
  }
  Listen(PasswordProtectedToggle->Changed, &RoomSettingsWindow::onPasswordToggleChanged);
  Listen(TimeLimitForMoveDropdown->Changed, [this](int option) {
    LiveGameWarningText->GetNode().SetActive(Limits[option] == TimeLimitForMove::LiveGame);
  });
}

void RoomSettingsWindow::OnEnabled() {
  MultiplayerWindowTemplate_core::OnEnabled();
  // The default name contains that of the user.
  const std::string user = account().Own().Id;
  // Stores the present user and compares him with the one before. After a change the old name is
  // cleared, so that the check for a blank name below creates a new one; otherwise a name that the
  // user typed survives.
  if (std::exchange(namedFor, user) != user) RoomNameInputField->SetTextQuietly("");
  const auto& rules = NewGameData::Instance().RulesDataContainer;
  // Must be known before the players' list is filled and the symbols are drawn, since both depend
  // on it. Without rules, there is no team play.
  isTeamPlay = rules && RulesModulesDataHelper::IsEnabled(*rules, Modules::TeamPlay);
  if (StringValider::IsBlank(RoomNameInputField->Text())) RoomNameInputField->SetTextQuietly(getUnusedRoomName());
  fillDropdowns();
  for (const auto& symbol : Symbols) symbol->RefreshSymbolView(isTeamPlay);
  // Marks the colour chosen before, as the selection outlives the closing of the window.
  onPlayerSymbolClick(lastSymbolID);
  ConfirmCaption->Setup(LocalizationHelper_core::ConfirmButtonTextType::Create);

  ListenWhileEnabled(rooms().OnJoined, [this](const std::string&) {
    if (endCreation()) OnJoinedToRoom();
  });
  ListenWhileEnabled(rooms().OnCreateOrJoinToRoomFailed, [this](const std::string& message) {
    if (!endCreation()) return;
    ShowOperationFailedPopUpWithServerErrorMessage(message);
  });
}

/// A default name for the new room. It isn't translated, because users of all languages read it.
std::string RoomSettingsWindow::getUnusedRoomName() const {
  const auto saved = rooms().Lists().Saved;
  const auto isUsed = [&saved](const std::string& name) {
    return std::ranges::find(saved, name, &RoomEntry::DisplayRoomName) != saved.end();
  };
  const std::string base = account().Own().DisplayName + "'s Room";
  std::string name = base;
  // If "Ann's Room" is taken, this tries "Ann's Room 2", then "Ann's Room 3", until a name isn't
  // among the saved rooms.
  for (int number = 2; isUsed(name); ++number) name = fmt::format("{} {}", base, number);
  return name;
}

void RoomSettingsWindow::fillDropdowns() {
  std::vector<engine::DropDown::Option> limits;
  for (const auto each : Limits) {
    limits.push_back({GetTimeLimitDescription(each), SpritesManager_core::GetSprite(GetTimeLimitIcon(each))});
  }
  TimeLimitForMoveDropdown->SetOptions(std::move(limits));
  TimeLimitForMoveDropdown->SetValueQuietly(UsualLimit);
  LiveGameWarningText->SetText(PictureInText("ic_attention_yellow") + " " + Translate("LKey_LiveGameDesc"));
  // The limit was set quietly, so the warning is hidden by hand. This is right as long as
  // UsualLimit doesn't point to LiveGame.
  LiveGameWarningText->GetNode().SetActive(false);
  PasswordProtectedToggle->SetOnQuietly(false);
  onPasswordToggleChanged(false);
  fillPlayers();
}

void RoomSettingsWindow::fillPlayers() {
  std::vector<engine::DropDown::Option> players;
  const auto* playerIcon = SpritesManager_core::GetSprite("ic_player");
  // Options are added without gaps from 0, so the list's value can later be passed to playersOf to
  // get the same count again.
  for (int option = 0; playersOf(option, isTeamPlay) <= LogicConsts::MaxPlayersNumber; ++option) {
    const int count = playersOf(option, isTeamPlay);
    players.push_back({isTeamPlay ? fmt::format("{} {} ({} {})", count / LogicConsts::PlayersInTeam,
                                                Translate("LKey_Teams"), count, Translate("LKey_Players"))
                                  : std::to_string(count),
                       playerIcon});
  }
  const int last = static_cast<int>(players.size()) - 1;
  const int recommended = EnumsLogic::ToRecommendedPlayersCount(NewGameData::Instance().MapName);
  const bool isUsual = recommended >= LogicConsts::MinPlayersNumber && recommended <= LogicConsts::MaxPlayersNumber;
  MaxPlayersDropdown->SetOptions(std::move(players));
  // Without team play, subtracting the minimum turns the recommended number into its index in the
  // list. A recommendation outside the allowed range selects the last option, the largest number.
  MaxPlayersDropdown->SetValueQuietly(isUsual ? std::min(recommended - LogicConsts::MinPlayersNumber, last) : last);
}

void RoomSettingsWindow::onPasswordToggleChanged(bool on) {
  PasswordInputField->SetInteractable(on);
  // The request contains this field's text whatever the toggle says, so it has to be empty for a
  // room without a password.
  if (!on) PasswordInputField->SetTextQuietly("");
  if (on) Autofocus(PasswordInputField);
}

void RoomSettingsWindow::onPlayerSymbolClick(size_t id) {
  if (id >= Symbols.size()) return;
  lastSymbolID = id;
  for (size_t index = 0; index < Symbols.size(); ++index) Symbols[index]->ChangeSelectionStatus(index == id);
}

/// Selects the button that creates the room if the keyboard is in use, because most users change nothing here.
bool RoomSettingsWindow::SelectDefaultSelectable() {
  const bool hasKeyboard = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::KEYBOARD;
  // If the button can't be entered, the usual default is selected instead.
  if (hasKeyboard && ConfirmButton->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::DOWN))
    return true;
  return MultiplayerWindowTemplate_core::SelectDefaultSelectable();
}

/// Selects the next or the previous colour with the gamepad's buttons for tabs, while a colour is selected.
void RoomSettingsWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  const auto* selected = manager.CurrentSelectedComponent();
  const bool isStep = buttonType == ActionType::NextTab || buttonType == ActionType::PrevTab;
  const bool isOnSymbol = selected && selected->GetNode().FindAbove<PlayerSelectableSymbol>();
  if (isStep && isOnSymbol && manager.CanControllerButtonsBeProceededInWindows()) {
    // Before the first colour, 0 - 1 becomes a huge size_t, and after the last one the index
    // equals Symbols.size(). onPlayerSymbolClick ignores both, so the selection stops at the ends
    // instead of going round.
    return onPlayerSymbolClick(buttonType == ActionType::NextTab ? lastSymbolID + 1 : lastSymbolID - 1);
  }
  MultiplayerWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
}

// Checks the name, and the password only if the room is private. Text that is merely blank counts
// as missing. Each message gets a callback that leads the user back to the field in question.
bool RoomSettingsWindow::isFilledIn() {
  const bool hasName = !StringValider::IsBlank(RoomNameInputField->Text());
  const bool hasPassword = !PasswordProtectedToggle->IsOn() || !StringValider::IsBlank(PasswordInputField->Text());
  if (!hasName) ShowMessage("LKey_EmptyRoomNameFieldKey", "LKey_RoomName", [this] { Autofocus(RoomNameInputField); });
  if (!hasPassword) {
    ShowMessage("LKey_EmptyRoomPasswordFieldKey", "LKey_Incorrect password", [this] { Autofocus(PasswordInputField); });
  }
  return hasName && hasPassword;
}

void RoomSettingsWindow::OnConfirmButtonClicked() {
  if (!isFilledIn()) return;
  const auto& data = NewGameData::Instance();
  const NewRoom room{.DisplayName = RoomNameInputField->Text(),
                     .Password = PasswordInputField->Text(),
                     .MaxPlayers = playersOf(MaxPlayersDropdown->Value(), isTeamPlay),
                     .Options = {.TimeLimit = Limits[TimeLimitForMoveDropdown->Value()],
                                 .MapName = data.MapName,
                                 .Rules = data.RulesDataContainer ? data.RulesDataContainer->GetHashedValue()
                                                                  : RulesDataContainer::DefaultHashedValue}};
  // Set before the request, so that endCreation recognises the answer however soon it comes.
  rooms().JoinTrigger = JoinRoomTriggerType::Lobby;
  Ask([&] { return rooms().CreateRoom(room); });
}

// Tells whether an event answers this window's request, and if so, ends the waiting. Joins with
// another trigger leave the mark and the loading pop-up untouched. As the mark is removed here, a
// second event for the same request is ignored, too.
bool RoomSettingsWindow::endCreation() {
  if (rooms().JoinTrigger != JoinRoomTriggerType::Lobby) return false;
  rooms().JoinTrigger = JoinRoomTriggerType::Invalid;
  CloseLoadingPopUpWindow();
  return true;
}

void RoomSettingsWindow::OnJoinedToRoom() {
  // The colour isn't part of NewRoom, so it is claimed only now, after joining and before the
  // room's window opens.
  rooms().TakeColor(Symbols[lastSymbolID]->SymbolColor, 0);
  openRoomWindow();
}

}  // namespace game
