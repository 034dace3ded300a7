/*
 * Sends requests of the second layer over plain connections and checks how servers answer them.
 * One test lets two servers share a database and pair their users, one counts what a single user
 * may store, and one asks a server that lacks the layer. Nothing runs by itself here: messages
 * move when servers and connections are served, and the matchmaker's time passes through Wait.
 */
#include <gtest/gtest.h>

#include "game/online/client/Connection.h"
#include "game/online/host/ServerInProcess.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/records/StatisticRecords.h"
#include "kit/online/server/SecondLayer.h"
#include "tests/game/online/server/LocalPlayers.h"

namespace game::online {

TEST(Matchmaker, BringsPeopleAtTwoServersTogether) {
  // Both servers must open the same PostgreSQL database, so the test is skipped where none is
  // announced.
  if (!std::getenv("PGHOST")) GTEST_SKIP() << "only tools/with-postgres starts a PostgreSQL";
  const TestDatabase database("postgresql://");
  std::vector<std::unique_ptr<ServerInProcess>> servers;
  std::vector<std::unique_ptr<Connection>> people;
  std::vector<std::string> matches;
  std::vector<engine::Subscription> subscriptions;
  const auto settle = [&] {
    // Ends after three idle rounds that follow the last busy one. A busy server sets the count to
    // 0, and the end of the round makes it 1. The further rounds are needed because serving the
    // people can bring the servers new messages.
    for (int quiet = 0; quiet < 4; ++quiet) {
      for (const auto& server : servers) quiet = server->Serve() ? 0 : quiet;
      for (const auto& person : people) person->Serve();
    }
  };
  for (const std::string name : {"anna", "bert"}) {
    auto& server = *servers.emplace_back(std::make_unique<ServerInProcess>(
        database.Open(), 1'800'000'000'000, std::vector<MakePart>{systems::SecondLayer::Make}));
    // Both servers would draw the same random numbers, and so the same id. A restart makes the second one draw others.
    if (servers.size() == 2) server.Restart();
    // The callbacks keep a reference to the server beyond this pass of the loop. It stays valid
    // because the vector holds pointers, so the server doesn't move when the vector grows.
    auto& person = *people.emplace_back(
        std::make_unique<Connection>([&server] { return server.Dial(); }, [&server] { return server.Now(); }));
    subscriptions.push_back(person.OnAddedMessage.Subscribe([&matches](std::string_view message) {
      if (const auto found = UnpackAdded<MatchmakerFound>(message)) matches.push_back(found->Match);
    }));
    person.Ask(SignUp{name, name + "@example.com", "a good password", name}, [](const Error&, const SignedIn&) {});
    settle();
    // The ticket asks for roomType 1 and carries this value itself, so the tickets of both people
    // fit each other.
    person.Ask(AddTicket{"+properties.roomType:1 ", 2, 2, {{"roomType", "1"}}},
               [](const Error& error, const std::string&) { EXPECT_EQ(error.Message, ""); });
    settle();
  }
  for (int second = 0; second < 3; ++second) {
    // Both clocks advance in equal steps, and the messages are delivered after each second.
    for (const auto& server : servers) server->Wait(1'000);
    settle();
  }
  // Each of the two people must have heard of one match before the ids are compared.
  ASSERT_EQ(matches.size(), 2);
  EXPECT_EQ(matches[0], matches[1]);
}

TEST(SecondLayer, KeepsALimitedNumberOfThingsForEachUser) {
  using systems::ServerMethodsNames;
  LocalPlayers players(1, {systems::SecondLayer::Make});
  LocalPlayer phone(players.Server, "A");
  const auto isTaken = [&](LocalPlayer& device, const auto& request) {
    // Stays empty until the answer comes. A request without an answer within four rounds makes
    // value() throw, so it isn't mistaken for a refusal.
    std::optional<bool> taken;
    device.Line.Ask(request, [&taken](const Error& error, const auto&) { taken = !error; });
    for (int i = 0; i < 4; ++i) {
      players.Settle();
      phone.Line.Serve();
    }
    return taken.value();
  };
  LocalPlayers::SignIn(phone);
  int tickets = 0;
  int matches = 0;
  // The phone sends eight tickets and the other device seven. Ten are taken in all, so the two
  // devices share one limit.
  for (int i = 0; i < 15; ++i) tickets += isTaken(i % 2 == 0 ? phone : players[0], AddTicket{"", 2, 2, {}});
  EXPECT_EQ(tickets, 10);
  const CallProcedure create = {std::string(ServerMethodsNames::CreateMatchMethodName), "{}"};
  while (matches < 199 && isTaken(phone, create)) ++matches;
  // The loop ends at the first refusal, so the 101st match was refused. The bound of 199 ends it
  // if no refusal comes.
  EXPECT_EQ(matches, 100);

  // Submits 300 statistics of value 1, named by the numbers from first on, and returns the number
  // of stored rows and the highest total.
  const auto count = [&](int first) {
    systems::CustomLocalGameStatistics games;
    for (int i = first; i < first + 300; ++i) games.customStatistics.stats[std::to_string(i)] = {1.0F};
    const std::string name(ServerMethodsNames::SumbitServerStatsFromLocalGames);
    EXPECT_TRUE(isTaken(phone, CallProcedure{name, systems::ToJson(games)}));
    return players.Server.Look({"SELECT count(*), max(total) FROM play_statistics", {}}).at(0);
  };
  for (const int first : {0, 300, 600}) count(first);
  constexpr int64_t Most = 9'223'372'036'854'775'807;
  players.Server.Write({"UPDATE play_statistics SET total = $1", {Most}});
  // The three rounds sent 900 names, of which 500 are kept. This call sends the first 300 names
  // again, and the highest total must stay at the limit of int64_t instead of overflowing.
  EXPECT_EQ(count(0), (Row{500, Most}));
}

/// Checks that a server without the second layer of online play (see kit/README.md) refuses the layer's requests, and
/// goes on.
TEST(SecondLayer, IsMissingWhereNobodyStartedIt) {
  ServerInProcess server(TestDatabase().Open(), 1'800'000'000'000);
  Connection person([&server] { return server.Dial(); }, [&server] { return server.Now(); });
  std::vector<int32_t> errors;
  const auto note = [&errors](const Error& error, const auto&) { errors.push_back(error.Code); };
  const auto settle = [&] {
    for (int i = 0; i < 10; ++i) {
      server.Serve();
      person.Serve();
    }
  };
  person.Ask(SignUp{"anna", "anna@example.com", "a good password", "anna"}, note);
  settle();
  person.Ask(GetRanking{"2027_01_01_A", {}, 10, ""}, note);
  person.Ask(GetOwnAccount{}, note);
  settle();
  // The ranking is refused with code 1. The account request after it succeeds, so the refusal has
  // not ended the connection.
  EXPECT_EQ(errors, (std::vector<int32_t>{0, 1, 0}));
}

}  // namespace game::online
