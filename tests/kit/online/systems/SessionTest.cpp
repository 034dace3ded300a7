#include "tests/kit/online/systems/PlayingUser.h"

namespace game::online::systems {

namespace {

class SessionTest : public testing::Test {
protected:
  SessionTest() {
    const auto note = [this](auto& event, const std::string& name) {
      subscriptions.push_back(event.Subscribe([this, name] { heard.push_back(name); }));
    };
    const auto noteFailure = [this](auto& event, const std::string& name) {
      subscriptions.push_back(
          event.Subscribe([this, name](const std::string& error) { heard.push_back(name + ":" + error); }));
    };
    auto& online = user.Online;
    note(online.Authorization.OnSignIn, "in");
    note(online.Authorization.OnCreateAccount, "new");
    note(online.Authorization.OnSignOut, "out");
    noteFailure(online.Authorization.OnSignInFailed, "not in");
    noteFailure(online.Authorization.OnCreateAccountFailed, "not new");
    note(online.RenewSession.OnDisconnected, "lost");
    note(online.RenewSession.OnConnectionReestablished, "back");
    noteFailure(online.RenewSession.OnConnectionReestablishFailed, "not back");
    note(online.RenewSession.OnRejoinedToRoom, "in room");
  }

  void settle(int64_t milliseconds = 0) {
    server.Wait(milliseconds);
    for (int quiet = 0; quiet < 4;) {
      ++quiet;
      if (server.Serve()) quiet = 0;
      user.Online.Service();
      other.Serve();
    }
  }

  std::vector<std::string> take() { return std::exchange(heard, {}); }

  MatchServer server;
  PlayingUser user{server, "A", 1};
  /// A connection like that of the game's menus.
  online::Connection other{[this] { return server.Dial(); }, [this] { return server.Now(); }};
  std::vector<std::string> heard;
  std::vector<engine::Subscription> subscriptions;
};

using Heard = std::vector<std::string>;

TEST_F(SessionTest, SharesItsAccountsWithTheMenus) {
  bool isIn = false;
  other.Ask(SignUp{"B", "b@example.com", "sesterce", "Bert"},
            [&](const Error& error, const SignedIn&) { isIn = !error; });
  settle();
  ASSERT_TRUE(isIn);
  user.Online.Authorization.SignIn("B@example.com", "sesterce", "");
  settle();
  EXPECT_EQ(take(), Heard{"in"});
  EXPECT_EQ(user.Online.AccountManagement.GetLocalDisplayName(), "Bert");
  user.Online.Authorization.SignOut();
  settle();
  EXPECT_EQ(take(), Heard{"out"});

  user.SignIn(true);
  settle();
  EXPECT_EQ(take(), Heard{"new"});
  other.Ask(SignOut{}, [](const Error&, const Nothing&) {});
  settle();
  isIn = false;
  other.Ask(online::SignIn{"A", "caduceus"}, [&](const Error& error, const SignedIn&) { isIn = !error; });
  settle(10'000);
  EXPECT_TRUE(isIn);
}

TEST_F(SessionTest, SaysWhatIsWrongWithAnAccount) {
  user.SignIn(true);
  settle();
  user.Online.Authorization.SignOut();
  settle();
  take();
  struct Try {
    const char *Email, *Password, *Name, *Error;
  };
  constexpr Try Tries[] = {
      {"a@example.com", "another one", "C", "LKey_Core_EmailAddressNotAvailable"},
      {"c@example.com", "caduceus", "A", "LKey_Core_UsernameNotAvailable"},
      {"c@example", "caduceus", "C", "LKey_Core_InvalidEmail"},
      {"c@example.com", "caduceus", "c@example.com", "LKey_Username must not contain @."},
      {"c@example.com", "caduceus", "", "LKey_Core_EmptyName"},
      {"c@example.com", "short", "C", "LKey_Core_PasswordMustBeAtLeast8ChatactersLong"},
  };
  for (const auto& [email, password, name, error] : Tries) {
    user.Online.Authorization.CreateAccount(email, password, name, name);
    settle(10'000);
    EXPECT_EQ(take(), Heard{std::string("not new:") + error});
  }
  user.Online.Authorization.SignIn("a@example.com", "wrong", "");
  settle(10'000);
  EXPECT_EQ(take(), Heard{"not in:LKey_Core_Invalid input parameters."});
  user.Online.Authorization.SignIn(AuthorizationProvider::Apple);
  EXPECT_EQ(take(), Heard{"not in:LKey_Core_ErrorOccured"});
}

TEST_F(SessionTest, ComesBackIntoItsRoom) {
  user.SignIn(true);
  settle();
  RoomCreationData room;
  room.displayName = "Ostia";
  user.Online.Lobby.RequestCreateRoom(room, {});
  settle();
  ASSERT_TRUE(user.IsThere());
  user.Sit(PlayerColor::Red);
  settle();
  take();
  user.Cut();
  settle(1'000);
  EXPECT_EQ(take(), (Heard{"lost", "back", "in", "back"}));
  EXPECT_FALSE(user.IsThere());
  settle(3'000);
  EXPECT_EQ(take(), Heard{"in room"});
  EXPECT_TRUE(user.IsThere());

  // The first device doesn't reconnect when the user signs in on another one.
  PlayingUser elsewhere(server, "A", 2);
  elsewhere.SignIn(false);
  for (int i = 0; i < 8; ++i) {
    settle(1'000);
    elsewhere.Online.Service();
  }
  elsewhere.Enter(user.Online.Lobby.CurrentRoomID());
  for (int i = 0; i < 8; ++i) {
    settle(1'000);
    elsewhere.Online.Service();
  }
  EXPECT_TRUE(elsewhere.IsThere());
  EXPECT_EQ(take(), (Heard{"lost", "not back:"}));
}

TEST_F(SessionTest, LetsASignOutPass) {
  user.SignIn(true);
  settle();
  take();
  user.Online.Authorization.SignOut();
  settle(5'000);
  EXPECT_EQ(take(), Heard{"out"});
  EXPECT_FALSE(user.Online.ClientState.IsConnected());
}

TEST_F(SessionTest, KeepsTheOlderSessionUntilAnotherUserIsAccepted) {
  bool isNew = false;
  other.Ask(SignUp{"B", "b@example.com", "sesterce", "Bert"},
            [&](const Error& error, const SignedIn&) { isNew = !error; });
  settle();
  ASSERT_TRUE(isNew);
  user.SignIn(true);
  settle();
  RoomCreationData room;
  room.displayName = "Ostia";
  user.Online.Lobby.RequestCreateRoom(room, {});
  settle();
  take();
  auto& authorization = user.Online.Authorization;
  const auto own = authorization.UserID();
  authorization.SignIn("b@example.com", "wrong password", "");
  settle(10'000);
  EXPECT_EQ(take(), Heard{"not in:LKey_Core_Invalid input parameters."});
  EXPECT_EQ(authorization.UserID(), own);
  EXPECT_TRUE(user.IsThere());

  authorization.SignIn("b@example.com", "sesterce", "");
  settle(10'000);
  EXPECT_EQ(take(), Heard{"in"});
  EXPECT_EQ(user.Online.AccountManagement.GetLocalDisplayName(), "Bert");
  authorization.CreateAccount("c@example.com", "sesterce", "C", "Caius");
  settle(10'000);
  EXPECT_EQ(take(), Heard{"new"});
  EXPECT_EQ(authorization.GetLocalUsername(), "C");
}

TEST_F(SessionTest, ClosesTheConnectionAlsoAfterAFailedSignOut) {
  user.SignIn(true);
  settle();
  std::vector<std::string> failures;
  const auto failed =
      user.Online.Authorization.OnSignOutFailed.Subscribe([&](const std::string& error) { failures.push_back(error); });
  server.DatabaseFails = true;
  user.Online.Authorization.SignOut();
  settle(10'000);
  server.DatabaseFails = false;
  settle(10'000);
  EXPECT_EQ(failures, Heard{"Sign Out Failed"});
  EXPECT_FALSE(user.Online.ClientState.IsConnected());
  take();
  user.SignIn(false);
  settle(10'000);
  EXPECT_EQ(take(), Heard{"in"});
  EXPECT_TRUE(user.Online.ClientState.IsConnected());
}

TEST_F(SessionTest, KeepsWhatTheUserWantsToHear) {
  user.SignIn(true);
  settle();
  auto& account = user.Online.AccountManagement;
  constexpr auto InGame = NotificationPlatformType::InGameNotifications;
  EXPECT_TRUE(account.IsNotificationPlatformConfigured(InGame));
  EXPECT_TRUE(account.SetNotificationsPlatformState(InGame, NotificationPlatformState::GameNotificationsOn, false));
  EXPECT_FALSE(account.SetNotificationsPlatformState(NotificationPlatformType::Steam,
                                                     NotificationPlatformState::GameNotificationsOn, true));
  settle();
  EXPECT_EQ(account.GetNotificationsState(InGame), NotificationPlatformState::Configured);
}

TEST(Profanity, MasksOnOtherThreadsAndAnswersHere) {
  engine::Clock time;
  engine::Routines routines(time);
  const auto filter = std::make_shared<BWFProfanityFilter_core>(
      [](std::string_view text) { return text == "furcifer" ? "********" : std::string(text); });
  DefaultProfanitySystem_core profanity(routines, filter, nullptr);
  const auto check = [&](ProfanityCheckMode_core mode) {
    const std::vector<std::string> texts = {"salve", "furcifer"};
    auto task = profanity.ReplaceProfanity(mode, texts);
    while (!task.await_ready()) {
      time.Advance(0.01);
      routines.RunFrame();
    }
    return task.await_resume();
  };
  const auto masked = check(ProfanityCheckMode_core::BaseFilterOnly);
  EXPECT_EQ(masked.Result, (std::vector<std::string>{"salve", "********"}));
  EXPECT_TRUE(masked.AnythingChanged);
  // This platform has no word filter.
  EXPECT_EQ(check(ProfanityCheckMode_core::PlatformFilterOnly).Result[1], "furcifer");
  EXPECT_EQ(check(ProfanityCheckMode_core::AllFilters).Result[1], "********");
  EXPECT_THROW(check(ProfanityCheckMode_core::Invalid), std::invalid_argument);
}

}  // namespace

}  // namespace game::online::systems
