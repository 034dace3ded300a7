#include <fmt/format.h>

#include "engine/storage/Log.h"
#include "tests/game/online/server/LocalPlayers.h"

namespace game::online {

namespace {

[[noreturn]] void fail() {
  throw BytesError("nobody can read this");
}

/// A part of the server that throws everywhere: in requests, in handlers of their results, and when the server calls
/// it.
class FailingPart : public ServerPart {
public:
  explicit FailingPart(Office office) {
    const auto add = [&office](const char* place, auto answer) {
      office.Procedures[place] = [answer](Caller&, const std::string&, const Reply<std::string>& reply) {
        answer(reply);
      };
    };
    add("request", [](const auto&) { fail(); });
    add("read", [office](const auto& reply) {
      office.Storage.Read({"SELECT id FROM accounts", {}}, [reply](const Rows&) { fail(); });
    });
    add("wrong statement", [office](const auto& reply) {
      office.Storage.Read({"SELECT nothing FROM nowhere", {}}, [reply](const Rows&) { reply(); });
    });
    add("written", [office](const auto& reply) {
      office.Storage.Write({{"DELETE FROM reports", {}}}, [reply](WriteResult) { fail(); });
    });
    add("judged", [office](const auto& reply) {
      office.Surroundings.Compute([]() -> bool { fail(); }, [reply](bool) { reply(); });
    });
  }

  void Disconnected(const Caller&) override { fail(); }
  bool Serve() override { fail(); }
};

}  // namespace

TEST(Failures, EndTheRequestAloneThatHasThem) {
  const engine::LogCapture log;
  LocalPlayers players(3, {[](Office office) { return std::make_unique<FailingPart>(office); }});
  for (const char* place : {"request", "read", "wrong statement", "written", "judged"}) {
    std::vector<int32_t> codes;
    const auto note = [&codes](const Error& error, const auto&) { codes.push_back(error.Code); };
    players[0].Line.Ask(CallProcedure{place, ""}, note);
    players[1].Line.Ask(GetOwnAccount{}, note);
    players.Settle();
    EXPECT_EQ(std::multiset<int32_t>(codes.begin(), codes.end()), (std::multiset{0, Unavailable().Code})) << place;
  }
  players[2].Line.Close();
  players.Settle();
  players[0].Line.Ask(GetFriendStatus{{players[2].Account.UserId}}, [](const Error&, const auto& people) {
    ASSERT_EQ(people.size(), 1U);
    EXPECT_FALSE(people[0].IsOnline);
  });
  players.Settle();
}

TEST(Failures, NoRoomStopsOverWhatTheDatabaseNeverTakes) {
  const engine::LogCapture log;
  LocalPlayers players(2);
  const auto room = players.Open(0);
  players.Server.Write({"ALTER TABLE absences RENAME TO lost", {}});
  std::vector<int32_t> codes;
  const auto note = [&codes](const Error& error, const auto&) { codes.push_back(error.Code); };
  players[1].Line.Ask(JoinRoom{room}, note);
  bool isHeard = false;
  players[0].Rooms.Change({RoomEvent{static_cast<uint8_t>(RoomEventCode::ChatMsg), "ave"}}, {},
                          [&isHeard](bool done) { isHeard = done; });
  players.Settle();
  EXPECT_TRUE(isHeard);
  players.Server.Write({"ALTER TABLE lost RENAME TO absences", {}});
  players[1].Line.Ask(JoinRoom{room}, note);
  players.Settle();
  EXPECT_EQ(codes, (std::vector{Unavailable().Code, 0}));
}

TEST(Failures, PlayersGoOnWhereTheDatabaseWasReplacedByAnOlderCopy) {
  const engine::LogCapture log;
  LocalPlayers players(2);
  players[1].Rooms.JoinRoom(players.Open(0), false);
  players.Settle();
  const auto copied = players[0].Rooms.Room()->Step;
  const auto speak = [&players] {
    bool isHeard = false;
    players[0].Rooms.Change({RoomEvent{static_cast<uint8_t>(RoomEventCode::ChatMsg), "ave"}}, {},
                            [&isHeard](bool done) { isHeard = done; });
    players.Settle();
    return isHeard;
  };
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(speak());
  players.Server.Write({"DELETE FROM room_steps WHERE number > $1", {copied}});
  players.Server.Write({"UPDATE rooms SET step = $1", {copied}});
  speak();
  players.Server.Wait(2'000);
  players.Settle();
  EXPECT_TRUE(speak());
  ASSERT_TRUE(players[1].Rooms.Room());
  EXPECT_EQ(*players[1].Rooms.Room(), *players[0].Rooms.Room());
}

TEST(Failures, AComputerThatSleepsWithoutALineComesBackAfterwards) {
  LocalServer server;
  bool isReached = true;
  Connection line([&] { return isReached ? server.Dial() : nullptr; }, [&server] { return server.SteadyNow(); });
  const auto pass = [&](int64_t milliseconds) {
    server.Wait(milliseconds);
    for (int i = 0; i < 10; ++i) {
      server.Serve();
      line.Serve();
    }
  };
  line.Ask(SignUp{"A", "a@example.com", "caduceus", "A"}, [](const Error&, const SignedIn&) {});
  pass(0);
  isReached = false;
  server.CutAll();
  pass(4'000);
  pass(3'600'000);
  isReached = true;
  pass(4'000);
  EXPECT_TRUE(line.IsOpen());
}

TEST(Failures, TheServerGoesOnAfterItsDatabaseWasRestored) {
  const engine::LogCapture log;
  LocalPlayers players(2);
  players.Server.Write({"ALTER TABLE servers RENAME TO lost", {}});
  players.Server.Wait(2'000);
  players.Settle();
  players.Server.Write({"ALTER TABLE lost RENAME TO servers", {}});
  players.Open(0);
  players.Server.Wait(2'000);
  players.Settle();
  EXPECT_EQ(players[1].Rooms.Rooms().size(), 1U) << "the lists go on, as all that is due by time";
}

TEST(Failures, OneEnemyHidesNobodyElseInTheLog) {
  LocalServer server;
  Limits limits(server);
  const Storage storage(TestDatabase().Open());
  Callers callers(server, limits, storage);
  const engine::LogCapture log;
  for (int i = 0; i < 5'000; ++i) callers.Warn(callers.Add(1, "192.0.2.1"), fmt::format("tries name {}", i));
  callers.Warn(callers.Add(2, "192.0.2.2"), "is greedy");
  const auto lines = log.Lines();
  EXPECT_LT(lines.size(), 100U);
  EXPECT_EQ(lines.back().Text, "192.0.2.2 (not signed in) is greedy.");
}

}  // namespace game::online
