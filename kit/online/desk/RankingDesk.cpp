#include "kit/online/desk/RankingDesk.h"

#include <algorithm>
#include <chrono>

#include "game/services/texts/FillText.h"

namespace game {

using namespace online::systems;

namespace {

constexpr int32_t OpponentsLimit = 50;

/// The year of a time in units of 100 nanoseconds since 1601, UTC.
int32_t yearOf(int64_t fileTime) {
  using namespace std::chrono;
  const sys_days beginning = year(1601) / January / 1;
  const auto day = beginning + floor<days>(duration<int64_t, std::ratio<1, 10'000'000>>(fileTime));
  return static_cast<int>(year_month_day(day).year());
}

}  // namespace

RankingDesk::RankingDesk(OnlineManager_core& systems, PeopleDesk& people)
    : systems(systems),
      people(people),
      season(*systems.Leaderboards.GetLeaderboardController(ExpectedSeason::Current, -1)) {
  const auto tell = [this](auto&&...) { OnRankingChanged(); };
  listen(season.OnLeaderboardDataRefreshed, tell);
  listen(season.OnLeaderboardLocalPlayerRecordRefreshed, tell);
  listen(season.OnControllerInitialized, [this] { Refresh(); });
  listen(season.OnLeaderboardRecordsAroundUserReceived,
         [this](const std::string& userId, const ILeaderboardController_core::RecordsByRank& records) {
           if (userId == this->systems.Authorization.UserID()) learnOpponents(records);
         });
  listen(season.OnLeaderboardRecordsOfUserIdsRefreshed, [this](const auto& records) {
    for (const auto& [userId, record] : records) {
      if (record) {
        ranks[userId] = record->rank;
      } else {
        ranks.erase(userId);
      }
    }
    OnRankingChanged();
  });
}

void RankingDesk::learnOpponents(const ILeaderboardController_core::RecordsByRank& records) {
  std::vector<std::string> ids;
  for (const auto& [rank, record] : records) {
    ranks[record.ownerId] = rank;
    ids.push_back(record.ownerId);
  }
  systems.Users.RequestInfoAboutUsersOfId(ids, [this](const IUsersSystem_core::Users& users) { showOpponents(users); });
}

Task<> RankingDesk::showOpponents(std::vector<MultiplayerUserInfo_core> users) {
  const auto checked = co_await ReplaceProfanity(systems.Profanity, ProfanityCheckMode_core::AllFilters, users);
  opponents = checked.Elements;
  std::ranges::sort(opponents, {}, [this](const MultiplayerUserInfo_core& user) { return ranks[user.UserID]; });
  OnRankingChanged();
}

/// Requests the leaderboard's records of the user, of the players around him and of other known users. Does nothing
/// until the season is known; then the function is called again.
void RankingDesk::Refresh() {
  if (season.GetControlledLeaderboardId().empty()) return;
  season.RequestRefreshLocalPlayerData();
  season.RequestLoadRecordsAroundUserOfId(systems.Authorization.UserID(), OpponentsLimit);
  std::vector<std::string> others;
  for (const auto& list : {people.Friends(), people.LastSeen()}) {
    for (const Person& person : list) others.push_back(person.Id);
  }
  season.RequestLoadOrRefreshRecordsForUsersOfIds(others);
}

std::string RankingDesk::SeasonName() const {
  const auto data = season.GetCachedLeaderboardData();
  if (!data) return {};
  return Translate(data->seasonLKey, {std::to_string(yearOf(data->startDate))});
}

std::optional<SeasonResult> RankingDesk::OwnResult() const {
  const auto record = season.GetCachedLocalLeaderboardRecord();
  if (!record) return std::nullopt;
  SeasonResult result{.Rank = record->rank, .Points = record->score};
  if (!record->customData) return result;
  const auto& games = record->customData->seasonPlayerStatistics;
  result.GamesFinished = games.gamesFinished;
  result.GamesAbandoned = games.gamesAbandoned;
  result.GamesWon = games.gamesWon;
  return result;
}

std::vector<Person> RankingDesk::Opponents() const {
  return people.PeopleOf(opponents);
}

std::optional<int32_t> RankingDesk::RankOf(const std::string& userId) const {
  const auto found = ranks.find(userId);
  return found == ranks.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace game
