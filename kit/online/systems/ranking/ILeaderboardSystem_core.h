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

/// The seasons with their leaderboards, and what players have reached over all of them.
class ILeaderboardSystem_core {
public:
  /// By user.
  using LifetimeStats = std::map<std::string, LifetimePlayerRankedStatistics_core>;

  virtual ~ILeaderboardSystem_core() = default;

  /// Null where there is none. Depth 0 is the newest season that is over.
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
