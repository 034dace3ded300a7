#include <gtest/gtest.h>

#include <thread>

#include "engine/connection/WebSocketLine.h"
#include "engine/storage/TemporaryFolder.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/online/host/Host.h"
#include "game/online/service/OnlineService.h"

namespace game {

using namespace std::chrono_literals;

/// Two people play on a real server, which is restarted over night.
TEST(RealServer, FriendsMeetAgainTheNextDay) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path() / "client"));
  auto host = std::make_unique<online::Host>(online::Host::Settings{0, folder.Path() / "server"});
  engine::ServerAddress server{"127.0.0.1", host->Port(), host->Mark()};
  const auto dial = [&server] { return engine::OpenWebSocket(server); };
  OnlineService anna(server, dial, GlobalConsts_core::NowTimeInMilliseconds);
  OnlineService bruno(server, dial, GlobalConsts_core::NowTimeInMilliseconds);
  const auto await = [&](const char* what, auto condition) {
    const auto begin = std::chrono::steady_clock::now();
    for (; !condition() && std::chrono::steady_clock::now() - begin < 20s; std::this_thread::sleep_for(5ms)) {
      anna.Service();
      bruno.Service();
    }
    EXPECT_TRUE(condition()) << what;
    return std::chrono::steady_clock::now() - begin;
  };

  anna.Account.SignUp({"anna", "anna@example.com", "a good password", "Anna"});
  bruno.Account.SignUp({"bruno", "bruno@example.com", "another password", "Bruno"});
  await("the lobby", [&] { return anna.Rooms.IsAbleToJoinRoom() && bruno.Rooms.IsAbleToJoinRoom(); });
  anna.People.AddFriend(bruno.Account.Own().Id);
  const auto isOnline = [&] {
    const auto friends = anna.People.Friends();
    return !friends.empty() && friends[0].IsOnline;
  };
  await("the friend", isOnline);
  bruno.Account.SignOut();
  EXPECT_LT(await("he goes", [&] { return !isOnline(); }), 2s);
  await("he is out", [&] { return !bruno.Account.IsConnected(); });
  bruno.Account.SignIn("bruno@example.com", "another password");
  await("he signs in", [&] { return bruno.Rooms.IsAbleToJoinRoom(); });
  EXPECT_LT(await("he comes", isOnline), 2s);

  anna.Rooms.CreateRoom({.DisplayName = "Ostia", .MaxPlayers = 2, .Options = {.MapName = MapName::Italy}});
  await("the room", [&] { return anna.Rooms.IsInRoom(); });
  bool isInvited = false;
  const auto inviting = anna.Rooms.OnInvited.Subscribe([&](const auto&, bool success) { isInvited = success; });
  anna.Rooms.Invite(bruno.Account.Own().Id);
  await("the answer", [&] { return isInvited; });
  host.reset();
  host = std::make_unique<online::Host>(online::Host::Settings{0, folder.Path() / "server"});
  server.Port = host->Port();
  await("both come back", [&] { return anna.Rooms.IsInRoom() && bruno.Rooms.IsAbleToJoinRoom(); });
  await("the invitation", [&] { return !bruno.Rooms.Lists().Invitations.empty(); });
  ASSERT_FALSE(bruno.Rooms.Lists().Invitations.empty());
  bruno.Rooms.JoinToRoom(bruno.Rooms.Lists().Invitations.at(0).Room.RoomName, {});
  await("he comes to the room", [&] { return bruno.Rooms.IsInRoom() && anna.Rooms.Seats().size() == 2; });
  EXPECT_TRUE(bruno.Talk.Say(Chat::Room, "Ave!"));
  await("his greeting", [&] { return !anna.Talk.Lines(Chat::Room).empty(); });
  SaveDataHandler_core::SetInstance(nullptr);
}

}  // namespace game
