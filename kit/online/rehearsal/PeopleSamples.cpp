/*
 * Registers samples that show chat, rankings and other players against a server in the same
 * process. When a sample is opened, it begins a new rehearsal, fills the server with the users
 * from Others, opens the lobby and then runs its own step. Those steps act through the desk of the
 * user at the screen, and many pick the same player with merchant. Calls on a desk take effect on
 * the server when messages are served, so Settle stands between a change and the window that has
 * to show it.
 */
#include "game/online/menus/people/ReportWindow_core.h"
#include "game/online/menus/people/SearchPlayerPopupWindow.h"
#include "game/online/menus/people/UserDetailsPanel.h"
#include "game/online/menus/ranking/PopUpWithRankingChanges_core.h"
#include "game/online/menus/ranking/RankedInformationPanel.h"
#include "game/online/menus/talk/ChatAndNotificationsController.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/samples/Samples.h"
#include "kit/online/desk/GameServerKinds.h"
#include "kit/online/rehearsal/OnlineRehearsal.h"

namespace game {

namespace {

using State = ChatAndNotificationsWindowState;

// The name serves as user name, as display name and as the beginning of the e-mail address when
// the person signs up, so it has to be unique.
struct Other {
  std::string Name;
  int32_t Points;
  std::string Says;
};
// merchant relies on the position of the third entry. Inserting or moving entries before it
// changes who is blocked, befriended and reported in the samples.
const Other Others[] = {
    {"Titus", 1240, "Ave! Who plays on Saturday?"},
    {"Drusilla", 1131, "I do. Let us try the fish market."},
    {"MarcusAureliusAntoninus", 1015, "Whoever buys my salt gets a colonist for free!!!"},
    {"Livia", 987, "Has anybody seen Gaius?"},
    {"Gaius", 902, "Here I am."},
};

/// Signs the user up, and adds others who have written in the chat and played ranked games.
void meet(OnlineRehearsal& online) {
  online.SignUp(online.User());
  for (const auto& [name, points, words] : Others) {
    auto& person = online.Add(name);
    online.Rank(person, points, {.gamesWon = 3, .gamesFinished = 7, .gamesAbandoned = 1});
    person.Desk.Talk.Say(Chat::Global, words);
    // Delivers the words before the next person signs up. The server's clock goes on by a second
    // for each person, so the five do not write at the same moment.
    online.Settle(1);
  }
  online.Settle(20);
}

// With 1016 points the user comes third, between Drusilla with 1131 and the merchant with 1015. He
// needs an account first, because the table of rankings refers to accounts. A second call in the
// same season would break its primary key of board and account.
void meetRanked(OnlineRehearsal& online) {
  online.Rank(online.User(), 1016, {.gamesWon = 5, .gamesFinished = 8});
}

void openChat(engine::Node& menu, State state) {
  menu.FindBelow<ChatAndNotificationsController>()->ChatAndNotificationsWindow->SwitchToState(state);
}

// Runs 20 frames of 0.1 seconds, thus 2 seconds of the scene. The rehearsal's OnUpdate takes part
// in them, so the server's clock moves on and messages are delivered too.
void waitForWindow(engine::Node& menu) {
  for (int frame = 0; frame < 20; ++frame) menu.GetScene().RunFrame(0.1);
}

/// Opens a new room of the user. Its window lists other players.
void openUsersRoom(engine::Node& menu, OnlineRehearsal& online) {
  // The lobby has to be open first: when it opens, the user leaves his room.
  waitForWindow(menu);
  online.User().Desk.Rooms.CreateRoom(
      {.DisplayName = "Saturday evening", .MaxPlayers = 4, .Options = {.MapName = MapName::Italy}});
  // Brings the request to the server and the answer back, so that the room exists before its
  // window opens.
  online.Settle();
  menu.Find<MainMenuNavigator_core>()->SwitchToWindow(WindowToLoad::OnlineRoomWindow);
}

void openRanking(engine::Node& menu, OnlineRehearsal& online) {
  openUsersRoom(menu, online);
  waitForWindow(menu);
  auto& ranking = *menu.FindBelow<RankedInformationPanel>(engine::Search::All);
  ranking.Leaderboard.Header->OnTabClicked(*ranking.Leaderboard.Header);
}

/// The user who has written about salt: the third one of Others.
Person merchant(OnlineRehearsal& online) {
  // This Person is the desk's description of a user, not OnlineRehearsal::Person, which owns a
  // client. Display names can be compared with Others because SignUp uses the same name for both.
  for (const Person& person : online.User().Desk.People.LastSeen()) {
    if (person.DisplayName == Others[2].Name) return person;
  }
  return {};
}

}  // namespace

void AddPeopleRehearsals(Samples& samples) {
  using Show = std::function<void(engine::Node&, OnlineRehearsal&)>;
  const auto add = [&](std::string name, Show show) {
    // The sample may run long after this function has returned, so it owns its copy of `show`.
    samples.Add("Scenes/Menu", "Game server, " + name, [show = std::move(show)](engine::Node& menu) {
      auto& online = OnlineRehearsal::Begin(menu, V2OnlineKind);
      meet(online);
      menu.Find<MainMenuNavigator_core>()->SwitchToWindow(WindowToLoad::Lobby);
      show(menu, online);
    });
  };
  add("chat", [](engine::Node& menu, OnlineRehearsal&) { openChat(menu, State::GLOBAL_CHAT); });
  add("chat without a blocked player", [](engine::Node& menu, OnlineRehearsal& online) {
    online.User().Desk.People.Block(merchant(online).Id);
    online.Settle();
    openChat(menu, State::GLOBAL_CHAT);
  });
  add("people", [](engine::Node& menu, OnlineRehearsal& online) {
    online.User().Desk.People.AddFriend(merchant(online).Id);
    online.Settle(20);
    openUsersRoom(menu, online);
  });
  add("ranking", [](engine::Node& menu, OnlineRehearsal& online) {
    meetRanked(online);
    openRanking(menu, online);
  });
  // Without meetRanked, the user has no row in the table of rankings, while the five others have
  // theirs.
  add("ranking without a game", openRanking);
  add("details of a player",
      [](engine::Node&, OnlineRehearsal& online) { UserDetailsPanel::Instance().Show(merchant(online)); });
  add("details of a blocked player", [](engine::Node&, OnlineRehearsal& online) {
    online.User().Desk.People.Block(merchant(online).Id);
    online.Settle();
    // Looks the merchant up again after settling, so that the panel gets his entry as it is after
    // the blocking.
    UserDetailsPanel::Instance().Show(merchant(online));
  });
  add("report", [](engine::Node&, OnlineRehearsal& online) {
    const Person person = merchant(online);
    ReportWindow_core::Instance().OpenWindow(person.DisplayName, person.Id);
  });
  add("nobody found", [](engine::Node& menu, OnlineRehearsal&) {
    auto& search = SearchPlayerPopupWindow::Instance();
    search.Show({});
    menu.GetScene().RunFrame(1);
    // Neither Aurelia nor one of Others has this name, so the search has no match.
    search.InputField->SetText("Nemo");
    search.FindUserButton->Clicked();
  });
  for (const bool goesOn : {false, true}) {
    add(goesOn ? "ranking changes while the game goes on" : "ranking changes",
        [goesOn](engine::Node&, OnlineRehearsal&) {
          // These rows are fixed and do not come from the server. The first continues the score of
          // Titus in Others: 1240 + 16 = 1256.
          PopUpWithRankingChanges_core::Instance().Show(
              {{.Name = "Titus", .Rank = 3, .Points = 1256, .PointsGained = 16},
               {.Name = "Aurelia", .Rank = 12, .Points = 1016},
               {.Name = "Marcus Aurelius Antoninus", .Rank = 1204, .Points = 984, .PointsGained = -16}},
              goesOn, {});
        });
  }
}

}  // namespace game
