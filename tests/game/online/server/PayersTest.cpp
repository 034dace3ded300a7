#include <gmock/gmock.h>

#include "tests/game/online/server/PlayedRoom.h"

namespace game::online {

/// Statements whose time is charged to no user (payer), and that the server only carries out while players are there.
/// The test finds all other statements of this kind at a server without players.
constexpr std::string_view OwnBusiness[] = {
    "SELECT 1 FROM rooms WHERE name = $1 AND joinable > 0",  // the lobby tells which rooms are closed
};

TEST(Payers, PayForAllThatTheyBringAbout) {
  LocalServer idle;
  for (int i = 0; i < 5; ++i) {
    idle.Wait(61'000);
    while (idle.Serve()) {
    }
  }
  const auto own = idle.Unpaid();

  auto locked = Ostia();
  locked.Properties["p"] = "salt";
  LocalPlayers players(4);
  const auto ask = [&players](size_t who, const auto& request) {
    players[who].Line.Ask(request, [](const Error& error, const auto&) { EXPECT_EQ(error.Message, ""); });
    players.Settle();
    players.Server.Wait(3'000);
    players.Settle();
  };
  const auto call = [&](size_t who, const char* name, const Dictionary& values = {}) {
    ask(who, WebCall{name, values});
  };
  ask(0, AddFriend{{.Username = "B"}});
  ask(1, AddFriend{{.Username = "A"}});
  ask(0, GetFriendStatus{{players[1].Account.UserId, players[3].Account.UserId}});
  ask(0, BlockPerson{players[3].Account.UserId});
  ask(0, ReportPerson{players[3].Account.UserId, {}, "He is rude."});
  for (size_t who : {0, 1}) {
    players[who].Line.Ask(GetServiceToken{Service::Chat}, [&, who](const Error&, const std::string& token) {
      players[who].Line.Ask(EnterChat{token}, [](const Error&, const auto&) {});
    });
    players.Settle();
    ask(who, SubscribeChannel{"GlobalChannel"});
  }
  ask(0, Publish{"GlobalChannel", {{"m", "ave"}}});
  const auto room = players.Open(0, locked);
  call(0, "InviteToRoom", {{"GameId", room}, {"ptiid", players[1].Account.UserId}});
  for (const char* list : {"GetGameList", "GetOpenGameList", "GetLastUsers", "GetNotifications", "GetInvitations"}) {
    call(1, list);
  }
  for (size_t who : {1, 2, 3}) {
    players[who].Rooms.JoinRoom(room, false, "salt");
    players.Settle();
  }
  players.Server.Wait(3'000);
  for (int32_t actor : {1, 2, 3, 4}) {
    players[actor - 1].Rooms.Change({SetProperties{{{IndexedKey("r", actor), true}}}});
    players.Settle();
  }
  for (const auto& event : {Event(RoomEventCode::GameStarts), Event(RoomEventCode::ChatMsg, "ave")}) {
    players[0].Rooms.Change({event});
    players.Settle();
  }
  ASSERT_TRUE(IsGameRunning(*players[0].Rooms.Room()));
  players[3].Line.Close();
  players.Settle();
  call(2, "AbandonGame", {{"GameId", room}});
  ask(1, ChangePassword{"caduceus", "another password"});
  ask(2, ChangeDisplayName{"Cassius"});
  ask(2, SignOut{});
  players.Server.Wait(3'000);
  players.Settle();

  std::vector<std::string_view> unpaid;
  for (const auto sql : players.Server.Unpaid()) {
    if (!own.contains(sql)) unpaid.push_back(sql);
  }
  EXPECT_THAT(unpaid, testing::IsSubsetOf(OwnBusiness));
}

}  // namespace game::online
