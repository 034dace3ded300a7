/*
 * Plays online sessions through the menu windows by clicks and typed text, while another player,
 * where a test needs one, acts directly through his Desk. The fixture begins a rehearsal on the
 * menu's node. Each test opens a window with SwitchToWindow, then checks both what the windows
 * show and what the accounts and rooms hold. Settle completes the requests that Titus makes
 * through his Desk, and wait lets time pass in the menu where a result comes later.
 */
#include "game/online/menus/MultiplayerUserAccountWindow.h"
#include "game/online/menus/RegistrationWindow.h"
#include "game/online/menus/lobby/LobbyWindow.h"
#include "game/online/menus/people/UserDetailsPanel.h"
#include "game/online/menus/room/OnlineRoomWindow.h"
#include "game/windows/popups/InputPopUpWindow_core.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowPlayerSelectIcon.h"
#include "kit/online/desk/GameServerKinds.h"
#include "kit/online/rehearsal/OnlineRehearsal.h"
#include "tests/game/online/menus/OnlineMenuTest.h"

namespace game {

namespace {

/// The windows of online play, connected to its second layer (see kit/README.md).
struct OnlineRehearsalTest : OnlineMenuTest {
  OnlineRehearsal& online = OnlineRehearsal::Begin(menu->GetNode(), V2OnlineKind);

  /// Lets another player, Titus, create a room and take a seat.
  OnlineRehearsal::Person& openRoom(const std::string& password) {
    auto& titus = online.Add("Titus");
    titus.Desk.Rooms.CreateRoom(
        {.DisplayName = "Ostia", .Password = password, .MaxPlayers = 3, .Options = {.MapName = MapName::Italy}});
    // The room must exist before Titus can take a color in it, so its creation is settled first.
    online.Settle();
    titus.Desk.Rooms.TakeColor(PlayerColor::Red, -1);
    online.Settle();
    return titus;
  }
  void closeMessage() {
    PopUpWindow::GetFirstActivePopupInstance()->Close();
    wait();
  }
};

TEST_F(OnlineRehearsalTest, LeadsANewcomerIntoAnothersRoomAndBack) {
  auto& titus = openRoom("salt");
  menu->SwitchToWindow(WindowToLoad::Lobby);
  wait();
  // Nobody is signed in yet, so asking for the lobby leads to the sign-in window.
  ASSERT_EQ(openWindow(), "SignIn ");
  auto& signIn = find<SignInWindow>();
  clickOn(signIn.RegistrationButton->GetNode());
  auto& registration = find<RegistrationWindow>();
  registration.MailOrUsernameInputField->SetText("livia");
  registration.EmailInput->SetText("livia@example.com");
  confirm(registration);
  // The password field is still empty. The message lacks the prefix that marks an answer of the
  // server.
  EXPECT_EQ(message(), "The password must have 8 to 100 characters.");
  closeMessage();
  // Six characters get past the window, and the server refuses them.
  registration.PasswordInputField->SetText("olives");
  confirm(registration);
  EXPECT_EQ(message(), "The server says: The password must have at least 8 characters.");
  closeMessage();
  registration.PasswordInputField->SetText("green olives");
  confirm(registration);
  // Signing up leads on to the lobby that was asked for at the start.
  ASSERT_EQ(openWindow(), "Lobby ");
  wait(2);
  EXPECT_FALSE(LoadingPopUpWindow_core::IsShown());

  auto& lobby = find<LobbyWindow>();
  ASSERT_EQ(lobby.OpenGames.Panel->Rows().size(), 1);
  clickOn(lobby.OpenGames.Panel->Rows()[0]->GetNode());
  confirm(lobby);
  InputPopUpWindow_core::Instance().InputField->SetText("salt");
  InputPopUpWindow_core::Instance().OnConfirmButtonClicked();
  wait(2);
  ASSERT_EQ(openWindow(), "OnlineRoom ");
  auto& room = find<OnlineRoomWindow>();
  EXPECT_EQ(room.GameStatusDescriptionLabel->Text(), "The game can start once every seat is taken.");
  EXPECT_FALSE(room.ConfirmButton->GetNode().IsActive()) << "only the owner starts";
  clickOn(room.JoinButton->GetNode());
  const auto& colors = PopUpWindowPlayerSelectIcon::Instance().PlayerColorSelectionPanel->ColorsButtons;
  // The button of a color is found at the color's value less one, as the list of buttons starts at
  // index 0.
  clickOn(colors.at(static_cast<size_t>(PlayerColor::Blue) - 1)->GetNode());
  wait(3);
  // The seats are read from Titus's side, which shows that the choice has reached the other
  // player. His own seat comes first.
  const auto seats = titus.Desk.Rooms.Seats();
  ASSERT_EQ(seats.size(), 2);
  EXPECT_EQ(seats[1].PlayerColor, PlayerColor::Blue);
  EXPECT_FALSE(room.JoinButton->GetNode().IsActive()) << "he keeps it";

  clickOn(room.BackButton->GetNode());
  wait(2);
  ASSERT_EQ(openWindow(), "Lobby ");
  EXPECT_FALSE(LoadingPopUpWindow_core::IsShown());
  // Going back doesn't give up the seat, so the room is now listed among the saved games.
  EXPECT_EQ(lobby.SavedGames.Panel->Rows().size(), 1);
  EXPECT_EQ(titus.Desk.Rooms.Seats().size(), 2) << "his seat waits";
}

TEST_F(OnlineRehearsalTest, WaitsForALostConnectionWithoutAsking) {
  openRoom("");
  online.SignUp(online.User());
  menu->SwitchToWindow(WindowToLoad::Lobby);
  wait(2);
  online.CutAll();
  // This wait is short, so that the popup is seen before the connection is back.
  wait(0.1);
  EXPECT_TRUE(LoadingPopUpWindow_core::IsShown());
  wait(5);
  EXPECT_FALSE(LoadingPopUpWindow_core::IsShown());
  EXPECT_EQ(openWindow(), "Lobby ");
  EXPECT_TRUE(online.User().Desk.Account.IsConnected());
  EXPECT_TRUE(find<LobbyWindow>().CreateNewGameButton->IsInteractable());
}

TEST_F(OnlineRehearsalTest, ShowsTheDetailsOfSomebodyWhoBecomesAFriend) {
  const auto titus = online.Add("Titus").Desk.Account.Own();
  online.SignUp(online.User());
  menu->SwitchToWindow(WindowToLoad::Lobby);
  wait(2);
  auto& details = UserDetailsPanel::Instance();
  details.Show({.Id = titus.Id, .DisplayName = titus.DisplayName});
  wait();
  clickOn(details.AddFriendButton->GetNode());
  wait();
  // One click is enough: Titus does nothing, and the open panel changes to the state of a friend.
  EXPECT_TRUE(details.IsVisbile());
  EXPECT_TRUE(details.DeleteFriendButton->GetNode().IsActive());
}

TEST_F(OnlineRehearsalTest, StaysUntilItIsSignedOut) {
  online.SignUp(online.User());
  menu->SwitchToWindow(WindowToLoad::AccountSettings);
  wait();
  auto& account = find<MultiplayerUserAccountWindow>();
  clickOn(account.SignOutButton->GetNode());
  wait();
  EXPECT_EQ(openWindow(), "MainMenu ");
  EXPECT_FALSE(online.User().Desk.Account.IsConnected());
  // Unlike a lost connection, signing out must not leave the popup that waits for a new one.
  EXPECT_FALSE(LoadingPopUpWindow_core::IsShown());
}

}  // namespace

}  // namespace game
