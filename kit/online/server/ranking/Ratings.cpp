#include "kit/online/server/ranking/Ratings.h"

#include <algorithm>
#include <cmath>

#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/server/ranking/RankingTable.h"
#include "kit/online/server/ranking/Seasons.h"

namespace game::online::systems {

namespace {

/// The K-factor of the Elo method: no game changes a score by more.
constexpr double KFactor = 32;

struct Standing {
  RankingRecord Season;
  RankingRecord Lifetime;
};
using Standings = std::map<std::string, Standing>;

const std::string Lifetime(ServerConsts::LifeBestRankedStatisticsLeaderboardId);

const std::string& ownerOf(const ActorData& actor) {
  return actor.userId.empty() ? actor.kickedUserId : actor.userId;
}

std::optional<GameResult> resultIn(const MatchChange& change) {
  if (change.Code != RoomOpCode::NEW_GAME_RESULT_ESTABLISHED) return {};
  return FromJson<NewGameResultEstablishedOpData>(change.State)->gameResult;
}

/// The places of all players, by user id. Players who are still in the game have place 0, ahead of those who have left.
std::map<std::string, int32_t> allPlaces(const Match& match, const Outcomes& outcomes) {
  std::map<std::string, int32_t> places;
  for (const auto& [id, actor] : match.State.actorsData.actors) {
    if (!ownerOf(actor).empty()) places[ownerOf(actor)] = 0;
  }
  for (const auto& result : match.State.gameResults) {
    if (!result) continue;
    for (const auto& [actorId, change] : result->actorsResults) {
      const auto* actor = match.FindActor(actorId);
      if (actor && !ownerOf(*actor).empty()) places[ownerOf(*actor)] = change.place;
    }
  }
  for (const auto& [user, outcome] : outcomes) places[user] = outcome.place;
  return places;
}

/// The user's score after the game. He is compared with each other player as in a game of two, and the average counts.
int64_t newScore(const std::string& user, const std::map<std::string, int32_t>& places, const Standings& standings) {
  const auto own = standings.at(user).Season.Score;
  double gain = 0;
  for (const auto& [other, place] : places) {
    const auto opponent = standings.find(other);
    if (other == user || opponent == standings.end()) continue;
    const auto distance = static_cast<double>(opponent->second.Season.Score - own);
    const double expected = 1 / (1 + std::pow(10, distance / 400));
    const double reached = places.at(user) == place ? 0.5 : places.at(user) < place ? 1 : 0;
    gain += reached - expected;
  }
  const auto opponents = std::max<double>(1, static_cast<double>(places.size()) - 1);
  return std::max<int64_t>(SeasonEconomy().minEloScore, own + std::llround(KFactor * gain / opponents));
}

bool isFinal(const ActorGameResult& result) {
  return result.humanActorGameResultType == HumanActorGameResultType::Final;
}

bool isVictory(const ActorGameResult& result) {
  return isFinal(result) && result.place == 1;
}

template <typename Statistics>
void count(Statistics& statistics, const ActorGameResult& result) {
  ++statistics.gamesPlayed;
  ++(isFinal(result) ? statistics.gamesFinished : statistics.gamesAbandoned);
  if (isVictory(result)) ++statistics.gamesWon;
}

Statement countSeason(RankingRecord record, const ActorGameResult& result, const std::string& season) {
  auto details =
      FromJson<LeaderboardRecordCustomData_core>(record.Details).value_or(LeaderboardRecordCustomData_core());
  auto& statistics = details.seasonPlayerStatistics;
  count(statistics, result);
  statistics.currentWinstreak = isVictory(result) ? statistics.currentWinstreak + 1 : 0;
  statistics.bestWinstreak = std::max(statistics.bestWinstreak, statistics.currentWinstreak);
  ++record.Updates;
  record.Score = result.scoreAfterGame;
  record.Details = ToJson(details);
  return WriteStanding(season, record);
}

Statement countLifetime(RankingRecord record, const ActorGameResult& result, const std::string& season, int64_t now) {
  auto proxy = FromJson<LifetimeStatsProxy>(record.Details).value_or(LifetimeStatsProxy());
  auto& statistics = proxy.lifetimePlayerRankedStatistics;
  count(statistics, result);
  const auto keep = [&](LifetimeSingleValueData_core& best, int32_t value, bool isBetter) {
    if (best.seasonId.empty() || isBetter) best = {value, season, now};
  };
  keep(statistics.bestScore, result.scoreAfterGame, result.scoreAfterGame > statistics.bestScore.value);
  keep(statistics.bestRank, result.rankAfterGame, result.rankAfterGame < statistics.bestRank.value);
  const auto league = LeagueOf(result.scoreAfterGame);
  keep(statistics.bestLeague, league, league > statistics.bestLeague.value);
  ++record.Updates;
  record.Score = statistics.bestScore.value;
  record.Details = ToJson(proxy);
  return WriteStanding(Lifetime, record);
}

Rating rate(const Standing& before, const ActorGameResult& outcome, int64_t score, int64_t above,
            const std::string& season, int64_t now) {
  auto result = outcome;
  result.scoreAfterGame = static_cast<int32_t>(score);
  result.deltaScore = static_cast<int32_t>(score - before.Season.Score);
  result.rankAfterGame = static_cast<int32_t>(above + 1);
  const bool isNew = before.Season.Updates == 0;
  result.deltaRank = isNew ? 0 : result.rankAfterGame - static_cast<int32_t>(before.Season.Rank);
  return {outcome,
          result,
          {countSeason(before.Season, result, season), countLifetime(before.Lifetime, result, season, now)}};
}

void rateAll(Storage& storage, const Outcomes& outcomes, const std::map<std::string, int32_t>& places,
             const Standings& standings, int64_t now, const std::function<void(const Ratings&)>& handler) {
  const auto season = SeasonAt(now).seasonId;
  std::map<std::string, int64_t> scores;
  const auto ratings = std::make_shared<Ratings>();
  for (const auto& [user, outcome] : outcomes) {
    (*ratings)[user] = {outcome, outcome};
    if (standings.contains(user)) scores[user] = newScore(user, places, standings);
  }
  // None of the players has an account any more.
  if (scores.empty()) return handler(*ratings);
  auto left = scores.size();
  for (const auto& [user, score] : scores) {
    const bool isLast = --left == 0;
    // The database still has the old scores of the other players: `moved` corrects the number of better players.
    int64_t moved = 0;
    for (const auto& [other, otherScore] : scores) {
      const auto& before = standings.at(other).Season;
      moved += (otherScore > score ? 1 : 0) - (before.Updates > 0 && before.Score > score ? 1 : 0);
    }
    storage.Read(CountAbove(season, score), [=, user = user, score = score, outcome = outcomes.at(user),
                                             standing = standings.at(user)](const Rows& rows) {
      const auto above = std::get<int64_t>(rows.at(0)[0]) + moved;
      (*ratings)[user] = rate(standing, outcome, score, above, season, now);
      if (isLast) handler(*ratings);
    });
  }
}

}  // namespace

Outcomes OutcomesIn(const Match& match, const std::vector<MatchChange>& changes) {
  Outcomes outcomes;
  if (match.State.label.roomType != MatchType_core::Ranked) return outcomes;
  for (const auto& change : changes) {
    const auto result = resultIn(change);
    if (!result) continue;
    for (const auto& [actorId, reached] : result->actorsResults) {
      const auto* actor = match.FindActor(actorId);
      if (actor && !actor->userId.empty()) outcomes[actor->userId] = reached;
    }
  }
  return outcomes;
}

bool AreRated(const Ratings& ratings, const Outcomes& outcomes) {
  return std::ranges::all_of(outcomes, [&ratings](const auto& outcome) {
    const auto rating = ratings.find(outcome.first);
    return rating != ratings.end() && rating->second.Outcome == outcome.second;
  });
}

void Rate(Storage& storage, const Match& match, const Outcomes& outcomes, int64_t now,
          std::function<void(const Ratings&)> handler) {
  const auto places = allPlaces(match, outcomes);
  const auto standings = std::make_shared<Standings>();
  auto left = places.size();
  for (const auto& [user, place] : places) {
    const bool isLast = --left == 0;
    storage.Read(FindStanding(Lifetime, user), [standings, user = user](const Rows& rows) {
      if (!rows.empty()) (*standings)[user].Lifetime = RecordsOf(rows)[0];
    });
    storage.Read(FindStanding(SeasonAt(now).seasonId, user), [=, &storage, user = user](const Rows& rows) {
      if (!rows.empty()) {
        auto& record = (*standings)[user].Season;
        record = RecordsOf(rows)[0];
        if (record.Updates == 0) record.Score = SeasonEconomy().startEloScore;
      }
      if (isLast) rateAll(storage, outcomes, places, *standings, now, handler);
    });
  }
}

std::vector<Statement> TakeRatings(const Match& match, std::vector<MatchChange>& changes, const Ratings& ratings) {
  std::vector<Statement> write;
  if (ratings.empty()) return write;
  for (auto& change : changes) {
    auto result = resultIn(change);
    if (!result) continue;
    for (auto& [actorId, reached] : result->actorsResults) {
      const auto* actor = match.FindActor(actorId);
      const auto rating = actor ? ratings.find(actor->userId) : ratings.end();
      if (rating == ratings.end()) continue;
      reached = rating->second.Result;
      std::ranges::copy(rating->second.Write, std::back_inserter(write));
    }
    change.State = ToJson(NewGameResultEstablishedOpData{result->resultId, result});
  }
  return write;
}

}  // namespace game::online::systems
