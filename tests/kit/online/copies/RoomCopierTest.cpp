#include <gtest/gtest.h>

#include "game/online/roomgame/MoveOrder.h"
#include "game/online/server/accounts/AccountTable.h"
#include "game/online/server/developers/Developers.h"
#include "game/rules/model/GameModel.h"
#include "kit/online/copies/RoomCopier.h"
#include "kit/online/records/MatchCopies.h"
#include "kit/online/systems/tolvarine/GameRecords.h"
#include "tests/game/online/service/PlayingDevice.h"
#include "tests/kit/online/systems/PlayingUser.h"

namespace game {

namespace {

using online::systems::PlayingUser;
using online::systems::ServerError;
using online::systems::Task;

/// Two servers: one on which people play, and one for tests. A tester has an account on both.
class RoomCopierTest : public testing::Test {
protected:
  RoomCopierTest() {
    for (auto* server : {&players, &tests}) {
      PlayingDevice tester(*server, "T", 9);
      tester.SignIn(true);
      settle([&tester] { tester.Serve(); });
      server->Write(online::AppointDeveloper(idOfTester(*server)));
    }
  }

  static std::string idOfTester(online::LocalServer& server) {
    return online::AccountOf(server.Look(FindAccount(online::AccountKey::Username, "T")).at(0)).UserId;
  }

  void settle(const std::function<void()>& serve) {
    for (int quiet = 0; quiet < 4;) {
      ++quiet;
      if (players.Serve() | tests.Serve()) quiet = 0;
      serve();
      main.Serve();
      test.Serve();
    }
  }

  template <typename T>
  T get(Task<T> task) {
    settle([] {});
    EXPECT_TRUE(task.await_ready());
    return task.await_resume();
  }

  template <typename Player>
  static void playSomeMoves(Player& first, Player& second, const std::function<void()>& settle) {
    for (int i = 0; i < 30; ++i) {
      for (auto* player : {&first, &second}) {
        player->Play();
        settle();
      }
    }
  }

  /// Copies the only game that is played.
  std::string copy(RoomCopier& copier) {
    RoomTesterRoomsData_core found{.LastActiveRooms = get(copier.FindRooms(get(copier.FindUsers())))};
    // The game is in the lists of both players.
    EXPECT_EQ(found.LastActiveRooms.size(), 2);
    found.DeleteDuplicates();
    EXPECT_EQ(found.LastActiveRooms.size(), 1);
    const auto& room = found.LastActiveRooms.at(0);
    EXPECT_GT(room.LastMadeMoveTime, 0);
    return get(copier.Copy(room.UserID, room.RoomID));
  }

  ServerConnectionData_core connect(online::LocalServer& server) {
    return {[&server] { return server.Dial(); }, [&server] { return server.Now(); }, {"", "T@example.com", "caduceus"}};
  }

  online::MatchServer players;
  online::MatchServer tests;
  ServerConnectionData_core main = connect(players);
  ServerConnectionData_core test = connect(tests);
};

TEST_F(RoomCopierTest, TakesALiveRoomToAnotherServer) {
  PlayingDevice first(players, "A", 1);
  PlayingDevice second(players, "B", 2);
  const auto settlePlayers = [&] {
    settle([&] {
      first.Serve();
      second.Serve();
    });
  };
  first.SignIn(true);
  second.SignIn(true);
  settlePlayers();
  NewRoom room;
  room.DisplayName = "Harbour";
  room.MaxPlayers = 2;
  room.Options.MapName = MapName::Italy;
  EXPECT_TRUE(first.Helper.CreateRoom(room));
  settlePlayers();
  EXPECT_TRUE(second.Helper.JoinToRoom(first.Helper.CurrentRoom()->RoomName, ""));
  settlePlayers();
  for (auto* player : {&first, &second}) {
    EXPECT_TRUE(player->Helper.SetReady(true));
    settlePlayers();
  }
  playSomeMoves(first, second, settlePlayers);

  RoomCopier copier(main, test, online::LiveRoomCopies);
  const auto copied = copy(copier);
  PlayingDevice tester(tests, "T", 3);
  const auto settleTester = [&] { settle([&tester] { tester.Serve(); }); };
  tester.SignIn(false);
  settleTester();
  EXPECT_TRUE(tester.Helper.JoinToRoom(copied, ""));
  settleTester();
  ASSERT_TRUE(tester.IsPlaying());
  EXPECT_TRUE(tester.Screen.Shows(*first.Helper.OnlineGameModelManager.CurrentRoomLogicModel()));

  tester.Helper.LeaveRoom(false);
  settleTester();
  get(copier.Delete(copied));
  EXPECT_THROW(get(copier.Copy(first.Helper.Seats()[0].UserId, copied)), ServerError);
}

TEST_F(RoomCopierTest, TakesAMatchToAnotherServer) {
  PlayingUser first(players, "A", 1);
  PlayingUser second(players, "B", 2);
  const auto settlePlayers = [&] {
    settle([&] {
      first.Online.Service();
      second.Online.Service();
    });
  };
  first.SignIn(true);
  second.SignIn(true);
  settlePlayers();
  online::systems::RoomCreationData room;
  room.displayName = "Harbour";
  room.maxPlayers = 2;
  const auto rules = ModulesOf(0, MapName::Italy).RulesDataContainer->GetHashedValue();
  first.Online.Lobby.RequestCreateRoom(
      room, online::systems::ToCustomData(RoomOptions{.MapName = MapName::Italy, .Rules = rules}));
  settlePlayers();
  second.Enter(first.Online.Lobby.CurrentRoomID());
  settlePlayers();
  first.Sit(PlayerColor::Red);
  settlePlayers();
  second.Sit(PlayerColor::Blue);
  settlePlayers();
  playSomeMoves(first, second, settlePlayers);

  RoomCopier copier(main, test, online::MatchCopies);
  const auto copied = copy(copier);
  PlayingUser tester(tests, "T", 3);
  const auto settleTester = [&] { settle([&tester] { tester.Online.Service(); }); };
  tester.SignIn(false);
  settleTester();
  tester.Enter(copied);
  settleTester();
  ASSERT_TRUE(tester.Screen.IsOpen());
  EXPECT_TRUE(tester.Screen.Shows(*first.Online.Gameplay.Models().Game()));
}

TEST_F(RoomCopierTest, ServesDevelopersAlone) {
  players.Write(online::DismissDeveloper(idOfTester(players)));
  for (const auto& calls : {online::LiveRoomCopies, online::MatchCopies}) {
    for (const auto call : {calls.GamesOfUser, calls.Read, calls.Create, calls.Delete}) {
      get(main.SignIn());
      EXPECT_THROW(get(main.Client.Rpc(std::string(call), "room")), ServerError) << call;
    }
  }
}

}  // namespace

}  // namespace game
