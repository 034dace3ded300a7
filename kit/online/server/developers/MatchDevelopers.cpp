/*
 * Gives developers ways to prepare tests. Copying works through a table of functions,
 * MatchCopying, which tells the shared room-copy code how to list, load, alter and store matches.
 * Leaderboards take two calls in order: the first enters a board in test_rankings, and the second
 * writes scores for boards entered there. Both procedures read JSON, write through the office's
 * storage and answer once the write has a result.
 */
#include "kit/online/server/developers/MatchDevelopers.h"

#include "game/online/server/developers/Developers.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/SeasonRecords.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/server/matches/MatchTable.h"
#include "kit/online/server/ranking/Seasons.h"

namespace game::online::systems {

namespace {

constexpr const char* CreateRanking = "INSERT INTO test_rankings (board) VALUES ($1) ON CONFLICT (board) DO NOTHING";
// The SELECT gives a row only if the board is in test_rankings and the account exists; otherwise
// there is nothing to insert. A new score replaces the old one even if it is lower: scores 50 and
// then 30 leave 30, with `updates` at 2.
constexpr const char* SetScore =
    "INSERT INTO rankings (board, account, score, updates, details) SELECT board, id, CAST($3 AS BIGINT), 1, '' "
    "FROM test_rankings, accounts WHERE board = $1 AND id = $2 "
    "ON CONFLICT (board, account) DO UPDATE SET score = excluded.score, updates = rankings.updates + 1";

std::vector<PlayedGame> playedMatches(const Rows& rows) {
  std::vector<PlayedGame> games;
  for (const auto& match : MatchesOf(rows)) {
    if (match.IsStarted() && !match.IsEnded()) games.push_back({match.Id, match.State.moveLimitTimestamp});
  }
  return games;
}

std::vector<Statement> createMatchCopy(const std::string& packed, const std::string& id, int64_t now) {
  auto match = Unpack<Match>(packed);
  // The copy needs an id of its own, and it starts with nobody in the room, because presences and
  // the master client describe who is in the original now.
  match.Id = id;
  match.State.masterClient.clear();
  match.State.presences.clear();
  // The time limit for the present move starts anew, so that nobody is kicked from the copy.
  match.State.moveLimitTimestamp = now;
  return CreateStatements(match, {});
}

const CopiedRooms MatchCopying = {MatchCopies,
                                  [](const std::string& userId) { return MatchesOfUserStatement(userId, 100); },
                                  playedMatches,
                                  LoadMatchStatement,
                                  [](const Rows& rows) { return Pack(LoadMatch(rows)); },
                                  createMatchCopy,
                                  DeleteMatch};

}  // namespace

void AddMatchDevelopers(Office office) {
  AddRoomCopies(office, MatchCopying);
  const auto createBoard = [office](const std::string& payload, const Reply<std::string>& reply) {
    const auto request = FromJson<CreateLeaderboardData>(payload);
    if (!request || request->leaderboardId.empty()) return reply.Refuse(1, "Which leaderboard?");
    const auto& board = request->leaderboardId;
    // Boards that people play for must not get into test_rankings, because submitScore could then
    // overwrite their scores in the shared table `rankings`.
    if (board == ServerConsts::LifeBestRankedStatisticsLeaderboardId || FindSeason(board)) {
      return reply.Refuse(1, "People play for this one");
    }
    office.Storage.Write({{CreateRanking, {board}, false, FurtherRows::All}}, [=](WriteResult result) {
      if (result == WriteResult::Written) {
        reply(board);
      } else {
        reply.Refuse(Unavailable());
      }
    });
  };
  const auto submitScore = [office](const std::string& payload, const Reply<std::string>& reply) {
    const auto request = FromJson<SetScoreData>(payload);
    if (!request) return reply.Refuse(1, "Which score?");
    // The order of the values must match $1 to $3 in SetScore.
    const std::vector<Cell> values = {request->leaderboardId, request->userId, int64_t{request->score}};
    office.Storage.Write({{SetScore, values, true}}, [reply](WriteResult result) {
      if (result == WriteResult::Written) return reply();
      if (result == WriteResult::Refused) return reply.Refuse(1, "No such test leaderboard, or no such user");
      reply.Refuse(Unavailable());
    });
  };
  AddDeveloperProcedure(office, ServerMethodsNames::CreateTestLeaderboard, createBoard);
  AddDeveloperProcedure(office, ServerMethodsNames::SubmitTestScore, submitScore);
}

}  // namespace game::online::systems
