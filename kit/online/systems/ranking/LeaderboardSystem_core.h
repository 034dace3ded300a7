#pragma once

#include "kit/online/systems/ranking/ILeaderboardSystem_core.h"
#include "kit/online/systems/ranking/LeaderboardController_core.h"

namespace game::online::systems {

class LeaderboardSystem_core : public OnlineSystem_core, public ILeaderboardSystem_core {
public:
  explicit LeaderboardSystem_core(const GameServer& server) : OnlineSystem_core(server), server(server) {}

  void InjectDependencies(const ISessionProvider_core& session);

  ILeaderboardController_core* GetLeaderboardController(ExpectedSeason expectedSeason, int32_t rangeDepth) override;
  LifetimeStats GetCachedLifetimeLeaderboardStatsForPlayersOfIds(
      const std::vector<std::string>& playerIds) const override;
  bool RequestRefreshLifetimeLeaderboardStatsForPlayersOfIds(const std::vector<std::string>& playerIds) override;
  bool IsInitialized() const override { return isInitialized; }
  bool DoPastSeasonsExist() const override { return !pastSeasons.empty(); }

private:
  void start();
  Task<> loadPastSeasons();
  Task<> loadLifetimeStats(std::vector<std::string> playerIds);

  const GameServer server;
  const ISessionProvider_core* sessionProvider = nullptr;
  /// The leaderboard of the current season; null until it is requested for the first time.
  std::unique_ptr<LeaderboardController_core> currentSeason;
  /// The leaderboards of past seasons, the newest first.
  std::vector<std::unique_ptr<LeaderboardController_core>> pastSeasons;
  /// The statistics over all seasons, by user id; nullopt for users who have played no ranked game.
  std::map<std::string, std::optional<LifetimePlayerRankedStatistics_core>> cachedPlayersLeaderboardLifetimeStatsDict;
  bool isInitialized = false;
};

}  // namespace game::online::systems
