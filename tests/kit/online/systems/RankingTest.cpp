#include "game/foundation/Base64.h"
#include "game/foundation/StringZipper_core.h"
#include "game/online/server/developers/Developers.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/server/ranking/Seasons.h"
#include "kit/online/systems/ranking/LeaderboardSystem_core.h"
#include "tests/kit/online/systems/GameServerUsers.h"

namespace game::online::systems {

namespace {

struct FixedSession : ISessionProvider_core {
  explicit FixedSession(const systems::Session& session) : session(session) {}
  const systems::Session* Session() const override { return &session; }
  systems::Session session;
};

/// Ranked matches whose results the test chooses.
class RankingTest : public testing::Test {
protected:
  /// Starts a ranked match and returns its id. The first player owns the room.
  std::string start(std::vector<size_t> players) {
    const std::map<std::string, std::string> wanted = {
        {"name", "Arena"}, {"passwordProtected", "False"}, {"timeLimit", "300000"}, {"roomType", "2"}};
    const auto match =
        users.Get(users[players[0]].Server.Rpc(std::string(ServerMethodsNames::CreateMatchMethodName), ToJson(wanted)));
    StartGameOpData game{ToBase64(StringZipper_core::Zip("0")), {}};
    for (const auto player : players) {
      EXPECT_EQ(users.Refusal(users[player].Server.JoinMatch(match, "")), "");
      EXPECT_EQ(users.Send(player, match, RoomOpCode::JOIN_GAME, JoinGameOpData{"Player", {}, {}}), "");
      const auto actor = static_cast<int32_t>(game.actorsInGameId.size());
      game.actorsInGameId[actor + 1] = actor;
    }
    EXPECT_EQ(users.Send(players[0], match, RoomOpCode::START_GAME, game), "");
    return match;
  }

  /// Returns the result of a match in which the member with the number 1 is first, number 2 second and so on.
  static std::string ending(int32_t actors) {
    EndGameOpData end;
    for (int32_t actor = 1; actor <= actors; ++actor) end.endGameActorPlaces.push_back({actor, actor});
    return ToJson(end);
  }

  const std::string season = SeasonAt(LocalServer().Now()).seasonId;

  ApiLeaderboardRecord recordOf(size_t user) {
    const auto list = users.Get(users[0].Server.ListLeaderboardRecords(season, {users[user].Session.UserId}, 1, ""));
    return list.OwnerRecords.empty() ? ApiLeaderboardRecord() : list.OwnerRecords[0];
  }

  GameServerUsers users{4};
};

TEST_F(RankingTest, AGameChangesEachRatingOnceWhateverFails) {
  const auto match = start({0, 1});
  EXPECT_EQ(users.Refusal(users[1].Server.SendMatchState(match, RoomOpCode::END_GAME, ending(2))), "");
  const auto sent = users[0].Server.SendMatchState(match, RoomOpCode::END_GAME, ending(2));
  users.Server.DatabaseFails = true;
  users.Settle();
  EXPECT_FALSE(sent.await_ready());
  users.Server.DatabaseFails = false;
  users.Settle();
  EXPECT_TRUE(sent.await_ready());
  EXPECT_NE(users.Refusal(users[0].Server.SendMatchState(match, RoomOpCode::END_GAME, ending(2))), "");

  EXPECT_EQ(recordOf(0).Score, "1016");
  EXPECT_EQ(recordOf(1).Score, "984");
  EXPECT_EQ(recordOf(1).Rank, "2");
  EXPECT_EQ(recordOf(0).NumScore, 1);
  const auto& results = users[1].Server.CurrentMatch()->State.gameResults.back()->actorsResults;
  EXPECT_EQ(results.at(2).deltaScore, -16);
  EXPECT_EQ(results.at(2).rankAfterGame, 2);
  const auto details = FromJson<LeaderboardRecordCustomData_core>(recordOf(0).Metadata);
  EXPECT_EQ(details->seasonPlayerStatistics.gamesWon, 1);
}

TEST_F(RankingTest, NobodyAloneSaysHowAGameEnds) {
  const auto match = start({0, 1});
  const auto end = [&](size_t user, const std::string& places) {
    EXPECT_EQ(users.Refusal(users[user].Server.SendMatchState(match, RoomOpCode::END_GAME, places)), "");
    return users[0].Server.CurrentMatch()->IsEnded();
  };
  EXPECT_FALSE(end(0, ending(2)));
  EXPECT_FALSE(end(0, ending(2)));
  EXPECT_FALSE(end(1, ToJson(EndGameOpData{{{1, 2}, {2, 1}}})));
  EXPECT_EQ(users.Send(1, match, RoomOpCode::MOVE_INFO, MoveInfoOpData{"a", {}, false}), "");
  EXPECT_FALSE(end(1, ending(2))) << "it went on after the others had ended it";
  EXPECT_EQ(recordOf(0).NumScore, 0);
  EXPECT_TRUE(end(0, ending(2)));
  EXPECT_EQ(recordOf(0).NumScore, 1);
}

TEST_F(RankingTest, WhoeverLeavesLosesAtOnceAndNoSecondTime) {
  const auto match = start({0, 1, 2});
  EXPECT_EQ(users.Refusal(users[2].Server.SendMatchState(match, RoomOpCode::ABANDON_GAME, "")), "");
  const auto lost = recordOf(2);
  EXPECT_EQ(lost.Score, "984");
  for (const size_t user : {0, 1})
    users.Refusal(users[user].Server.SendMatchState(match, RoomOpCode::END_GAME, ending(3)));
  EXPECT_EQ(recordOf(2).Score, lost.Score);
  EXPECT_EQ(recordOf(0).NumScore, 1);
}

TEST_F(RankingTest, GamesOfOnePlayerThatEndAtTheSameTimeBothCount) {
  const auto first = start({0, 2});
  const auto second = start({1, 2});
  EXPECT_EQ(users.Refusal(users[2].Server.LeaveMatch(second)), "");
  EXPECT_EQ(users.Refusal(users[0].Server.SendMatchState(first, RoomOpCode::END_GAME, ending(2))), "");
  EXPECT_EQ(users.Refusal(users[1].Server.SendMatchState(second, RoomOpCode::END_GAME, ending(2))), "");
  EXPECT_EQ(recordOf(2).NumScore, 0) << "he may still come and see";
  users.Server.Wait(86'400'000);
  users.Settle();
  EXPECT_EQ(recordOf(2).NumScore, 2);
  EXPECT_EQ(recordOf(2).Score, "969");
}

TEST_F(RankingTest, PagesShowNobodyTwiceAndLeaveNobodyOut) {
  constexpr int32_t Players = 100'000;
#define NUMBERS "WITH RECURSIVE numbers(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM numbers WHERE n < 100000) "
  users.Server.Write(
      {NUMBERS "INSERT INTO accounts (id, password, created, last_login) SELECT 'user' || n, '', 0, 0 FROM numbers",
       {}});
  users.Server.Write({NUMBERS "INSERT INTO rankings (board, account, score, updates, details) "
                              "SELECT $1, 'user' || n, 1 + n % 2999, 1, '' FROM numbers",
                      {season}});
  engine::Clock clock;
  engine::Routines routines(clock);
  const FixedSession session(users[0].Session);
  LeaderboardController_core board({users[0].Server, users[0].Server, routines}, session, std::nullopt,
                                   LeaderboardControllerDepthLevel::Full);
  std::vector<std::string> shown;
  int32_t pages = 0;
  const auto listening = board.OnLeaderboardRecordsRefreshed.Subscribe([&](const auto& records, auto) {
    ++pages;
    for (const auto& [rank, record] : records) shown.push_back(record.ownerId);
  });
  for (int i = 0; i < 3; ++i) {
    clock.Advance(0.1);
    routines.RunFrame();
    users.Settle();
  }
  EXPECT_TRUE(board.IsControllerInitializedAndReady());
  EXPECT_EQ(board.GetControlledLeaderboardId(), season);
  EXPECT_EQ(board.GetSeasonLeaguesDefinitions().size(), 5u);

  board.RequestLoadOrRefreshRecordsFromScore(1'500, 20, 10);
  users.Settle();
  ASSERT_EQ(shown.size(), 20u);
  for (const auto course : {LoadingRecordsCourse::Previous, LoadingRecordsCourse::Next}) {
    for (int before = -1; before != pages;) {
      before = pages;
      board.RequestLoadOrRefreshAdditionalRecords(course, 999);
      users.Settle();
    }
  }
  EXPECT_EQ(std::ssize(shown), Players);
  EXPECT_EQ(std::ssize(std::set(shown.begin(), shown.end())), Players);
  EXPECT_EQ(board.GetAllCachedLeaderboardRecords().rbegin()->first, Players);

  const auto around = users.Get(users[0].Server.ListLeaderboardRecordsAroundOwner(season, "user5", 5));
  ASSERT_EQ(around.Records.size(), 5u);
  EXPECT_EQ(around.Records[2].OwnerId, "user5");
}

TEST_F(RankingTest, OnlyDevelopersSetScoresAndOnlyOnLeaderboardsForTests) {
  engine::Clock clock;
  engine::Routines routines(clock);
  const FixedSession session(users[0].Session);
  LeaderboardController_core board({users[0].Server, users[0].Server, routines}, session, std::nullopt,
                                   LeaderboardControllerDepthLevel::Full);
  int32_t successes = 0;
  const auto listening = board.OnScoreSetSucceeded.Subscribe([&] { ++successes; });
  const std::string tests(ServerConsts::TestLeaderboardId);
  const auto setScore = [&](int32_t score) {
    board.RequestCreateLeaderboard(tests);
    board.RequestSetScore(users[1].Session.UserId, "B", score);
    users.Settle();
    const auto list = users.Get(users[0].Server.ListLeaderboardRecords(tests, {}, 10, ""));
    return list.Records.empty() ? "" : list.Records[0].Score;
  };
  EXPECT_EQ(setScore(5), "");
  EXPECT_EQ(successes, 0);

  users.Server.Write(AppointDeveloper(users[0].Session.UserId));
  EXPECT_EQ(setScore(5), "5");
  EXPECT_EQ(setScore(3), "3");
  EXPECT_EQ(successes, 2);

  const auto refusal = [&](std::string_view procedure, const auto& request) {
    try {
      users.Get(users[0].Server.Rpc(std::string(procedure), ToJson(request)));
    } catch (const ServerError& error) {
      return std::string(error.what());
    }
    return std::string();
  };
  EXPECT_NE(refusal(ServerMethodsNames::CreateTestLeaderboard, CreateLeaderboardData{season}), "");
  EXPECT_NE(refusal(ServerMethodsNames::SubmitTestScore, SetScoreData{season, 9'999, users[1].Session.UserId, "B"}),
            "");
}

TEST(Seasons, FollowEachOtherWithoutAGap) {
  auto season = SeasonAt(1'800'000'000'000);
  EXPECT_EQ(season.seasonId, "2027_01_01_A");
  EXPECT_EQ(FindSeason("2027_04_01_A")->startTimestamp, season.endTimestamp);
  EXPECT_FALSE(FindSeason("LifetimeRankedStatistics"));
  EXPECT_EQ(GetLeaderboardData(season, season.startTimestamp).seasonStatus, SeasonStatus::Invalid);
  EXPECT_EQ(GetLeaderboardData(season, season.startTimestamp + 1).seasonStatus, SeasonStatus::Current);
  EXPECT_EQ(GetLeaderboardData(season, season.endTimestamp + 1).seasonStatus, SeasonStatus::Previous);
}

}  // namespace

}  // namespace game::online::systems
