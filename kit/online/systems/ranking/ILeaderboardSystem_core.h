#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/events/Event.h"
#include "kit/online/records/SeasonRecords.h"

namespace game::online::systems {

class ILeaderboardController_core;

enum class ExpectedSeason : int32_t {
  Invalid,
  Current,
  Previous,
  CertainDepthRange,
  CertainDepthExcludingCurrent,
  AllSeasons,
  AllExcludingCurrent,
};

/// The leaderboards of all seasons, and the statistics of players over all seasons.
class ILeaderboardSystem_core {
public:
  /// The statistics of each player, by user id.
  using LifetimeStats = std::map<std::string, LifetimePlayerRankedStatistics_core>;

  virtual ~ILeaderboardSystem_core() = default;

  /// The leaderboard of a season; null if there is none. Only Current and Previous are supported. For Previous,
  /// `rangeDepth` 0 is the newest past season, 1 the one before.
  virtual ILeaderboardController_core* GetLeaderboardController(ExpectedSeason expectedSeason, int32_t rangeDepth) = 0;
  virtual LifetimeStats GetCachedLifetimeLeaderboardStatsForPlayersOfIds(
      const std::vector<std::string>& playerIds) const = 0;
  virtual bool RequestRefreshLifetimeLeaderboardStatsForPlayersOfIds(const std::vector<std::string>& playerIds) = 0;
  virtual bool IsInitialized() const = 0;
  virtual bool DoPastSeasonsExist() const = 0;

  engine::Event<void()> OnSystemInitialized;
  engine::Event<void(const LifetimeStats& playerLifetimeLeaderboardStats)> OnPlayersLifetimeLeaderboardStatsRefreshed;
};

}  // namespace game::online::systems
