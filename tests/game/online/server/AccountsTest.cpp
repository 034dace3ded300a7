#include <gtest/gtest.h>

#include "game/online/server/accounts/Accounts.h"
#include "tests/game/online/server/LocalPlayers.h"

namespace game::online {
namespace {

/// What the server says to somebody whom it doesn't know yet.
template <typename T>
Error Ask(LocalPlayers& players, const T& request, typename T::Answer* answer = nullptr) {
  LocalPlayer stranger(players.Server, "?");
  Error error{-2, "no answer", {}};
  stranger.Line.Ask(request, [&](const Error& came, const typename T::Answer& what) {
    error = came;
    if (answer) *answer = what;
  });
  for (int i = 0; i < 5; ++i) {
    players.Settle();
    stranger.Line.Serve();
  }
  return error;
}

TEST(Accounts, SignUpRefusesWhatIsTakenOrTooShort) {
  LocalPlayers players(1);
  const std::pair<SignUp, AccountError> cases[] = {
      {{"A", "new@example.com", "password", "New"}, AccountError::UsernameNotAvailable},
      {{"New", "a@example.com", "password", "New"}, AccountError::EmailNotAvailable},
      {{"New", "new@example.com", "password", "A"}, AccountError::DisplayNameNotAvailable},
      {{"New", "new@example.com", "short", "New"}, AccountError::InvalidParameters},
      {{"New", "nowhere", "password", "New"}, AccountError::InvalidParameters},
  };
  for (const auto& [request, error] : cases) {
    EXPECT_EQ(Ask(players, request).Code, static_cast<int32_t>(error)) << request.Username << ", " << request.Email;
  }
  EXPECT_EQ(Ask(players, SignUp{"New", "new@example.com", "password", "New"}).Code, 0);
}

TEST(Accounts, SignsInByNameByMailAndByToken) {
  LocalPlayers players(1);
  SignedIn in;
  EXPECT_EQ(Ask(players, SignIn{"A", "password"}, &in).Code, 0);
  EXPECT_EQ(in.Account.UserId, players[0].Account.UserId);
  EXPECT_EQ(Ask(players, SignIn{"a@example.com", "password"}).Code, 0);
  EXPECT_EQ(Ask(players, SignInAgain{in.Token}).Code, 0);

  const auto wrongPassword = Ask(players, SignIn{"A", "passwort"});
  const auto wrongName = Ask(players, SignIn{"B", "password"});
  EXPECT_NE(wrongPassword.Code, 0);
  EXPECT_EQ(wrongPassword.Message, wrongName.Message) << "a name isn't given away";
  EXPECT_NE(Ask(players, SignInAgain{"0000"}).Code, 0);
  EXPECT_NE(Ask(players, GetOwnAccount{}).Code, 0) << "nobody has signed in";
}

TEST(Accounts, WhoSignsOutLeavesHisSeatAndHisSession) {
  LocalPlayers players(2);
  players[0].Rooms.CreateRoom({"Ostia", 2, {{"n", "Harbour"}}, {}});
  players.Settle();
  players[1].Rooms.JoinRoom("Ostia", false);
  players.Settle();
  players[0].Line.Ask(SignOut{}, [](const Error& error, const Nothing&) { EXPECT_EQ(error.Code, 0); });
  players[0].Line.Ask(GetServiceToken{}, [](const Error& error, const std::string&) { EXPECT_NE(error.Code, 0); });
  players.Settle();
  EXPECT_FALSE(players[1].Rooms.Room()->FindActor(1)->Active);
}

}  // namespace
}  // namespace game::online
