#pragma once

#include <optional>

#include "kit/online/records/StatisticRecords.h"

// Seasons, leagues and statistics of ranked play. Only the game server computes them. The fields are named as in the
// JSON.

namespace game::online::systems {

/// A season. Its times are in units of 100 nanoseconds since 1601, UTC.
struct SeasonData {
  /// The id of the season, for example "2026_01_01_A". The season's leaderboard has the same id.
  std::string seasonId = {};
  std::string seasonNameLKey = {};
  int64_t startTimestamp = 0;
  int64_t endTimestamp = 0;
};

struct DecayDefinition_core {
  int64_t maxTotalDecayDeferral = 0;
  int64_t decayDefferal = 0;
  int32_t scoreLostOnDecay = 0;
};

struct LeagueDefinition_core {
  std::string leagueNameLKey = {};
  int32_t minScore = 0;
  /// The league, as a value of the enumeration League.
  int32_t bitmaskId = 0;
  DecayDefinition_core decay = {};
};

struct LeagueMinScore_core {
  int32_t minScore = 0;
  int32_t bitmaskId = 0;
};
struct LeagueMinScoreMap_core {
  std::vector<LeagueMinScore_core> minScoreMap = {};
};

struct StatisticDefinition_core {
  StatOperationType type = StatOperationType::Invalid;
  StatTrackingRange target = StatTrackingRange::Invalid;
};

struct SeasonLeaderboardMetadata_core {
  std::map<int32_t, LeagueDefinition_core> leagueDefinitions = {};
  std::map<std::string, StatisticDefinition_core> statisticDefinitions = {};
  LeagueMinScoreMap_core leagueMinScoreMap = {};
};

struct BasePointDistributionTier {
  int32_t averagePointPerPlayer = 0;
  int32_t basePointsDistributionValue = 0;
};
struct PoolPointsDistributionDefinition {
  int32_t maxScoreTierForAdditionalDistribution = 0;
  int32_t minScoreTierForAdditionalDistribution = 0;
  int32_t maxAdditionalPointsDistribution = 0;
  std::vector<BasePointDistributionTier> basePointDistributionTiers = {};
};
struct PointsEconomyDefinition {
  int32_t minEloScore = 0;
  int32_t startEloScore = 0;
  int32_t minEloScoreToBeDecayed = 0;
  int32_t targetAveragePointsPerPlayer = 0;
  PoolPointsDistributionDefinition pointsDistributionDefinition = {};
};
struct SeasonPointsEconomy {
  PointsEconomyDefinition currentSeasonPointsEconomyDefinition = {};
  int32_t currentNumberOfPlayers = 0;
  int64_t currentPointsOwnedByPlayers = 0;
};

struct PlayerDecayData {
  int32_t decayCount = 0;
  int64_t decayTimestamp = 0;
  int32_t totalDecayCount = 0;
  int32_t decayWarningNotificationState = 0;
};

struct SeasonPlayerStatistics {
  int32_t gamesPlayed = 0;
  int32_t gamesWon = 0;
  int32_t bestWinstreak = 0;
  int32_t gamesFinished = 0;
  int32_t gamesAbandoned = 0;
  int32_t currentWinstreak = 0;
  CustomData customStatistics = {};
};

/// The further data of a record in a season's leaderboard.
struct LeaderboardRecordCustomData_core {
  PlayerDecayData playerDecayData = {};
  SeasonPlayerStatistics seasonPlayerStatistics = {};
};

/// The best value of a player, and when he reached it.
struct LifetimeSingleValueData_core {
  int32_t value = 0;
  std::string seasonId = {};
  int64_t lastUpdateTimestamp = 0;
};

struct LifetimePlayerRankedStatistics_core {
  int32_t gamesPlayed = 0;
  int32_t gamesWon = 0;
  int32_t gamesFinished = 0;
  int32_t gamesAbandoned = 0;
  LifetimeSingleValueData_core bestRank = {};
  LifetimeSingleValueData_core bestScore = {};
  LifetimeSingleValueData_core bestLeague = {};
  CustomData customStatistics = {};
};

/// The further data of a record in the leaderboard "LifetimeRankedStatistics".
struct LifetimeStatsProxy {
  LifetimePlayerRankedStatistics_core lifetimePlayerRankedStatistics = {};
};

/// A developer's request to make a leaderboard for tests.
struct CreateLeaderboardData {
  std::string leaderboardId = {};
};
struct SetScoreData {
  std::string leaderboardId = {};
  int32_t score = 0;
  std::string userId = {};
  std::string username = {};
};

/// A summary of a player's results over all seasons.
struct PlayerLifetimeLeaderboardStats {
  std::string playerId = {};
  int32_t gamesFinished = 0;
  int32_t gamesResigned = 0;
  int32_t victories = 0;
  int32_t bestRankId = 0;
  float bestScore = 0;
  CustomData customStats = {};
};

}  // namespace game::online::systems
