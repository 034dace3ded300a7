#pragma once

#include <glm/vec4.hpp>
#include <map>

#include "kit/online/systems/lobby/RoomLabels.h"
#include "kit/online/systems/ranking/ILeaderboardController_core.h"

namespace game::online::systems {

/// The leagues of a game, with their names and ranges of points. `League` is the game's own type for them.
template <typename League>
class ISeasonVitalInfoProvider_core {
public:
  using PointsRange = std::pair<int32_t, int32_t>;

  virtual ~ISeasonVitalInfoProvider_core() = default;

  virtual std::vector<League> GetAllLeagueTypes() const = 0;
  /// The leagues that may join a room whose creator plays in `playerLeague`.
  // Misspelt: GetLeagueTypesFromPermissions.
  virtual std::vector<League> GetLeagueTypesFromPremissions(League playerLeague,
                                                            RoomLeaguePermission roomLeaguePermission) const = 0;
  virtual std::vector<League> GetLeaguePermissions(PointsRange pointsLimitations) const = 0;
  virtual std::string GetLKeyForLeague(League league) const = 0;
  virtual std::string GetLKeyForLeague(float score) const = 0;
  virtual League GetLeagueFromPoints(float rankedPoints) const = 0;
  virtual League IncrementLeague(League localPlayerLeague, int32_t incrementation) const = 0;
  virtual std::map<RankedPosition_core, glm::vec4> RankedPositionColor() const = 0;
  virtual RankedPosition_core GetRankedPosition(const LeaderboardRecord_core& leaderboardRecord) const = 0;
  virtual PointsRange GetPointsRange(League leagueType) const = 0;
  virtual PointsRange GetPointsRange(League league, RoomLeaguePermission leaguePermission) const = 0;
  virtual bool IsScoreOfLeague(float rankedScore, League leagueType) const = 0;
  virtual bool IsLeagueHighest(League localPlayerLeague) const = 0;
  virtual bool IsLeagueLowest(League localPlayerLeague) const = 0;
};

/// An object that is set up with the leagues and statistics of a season.
class ISetupWithSeasonMetadata_core {
public:
  virtual ~ISetupWithSeasonMetadata_core() = default;
  virtual void SetupWithSeasonMetadata_core(const SeasonLeaderboardMetadata_core& seasonMetadata) = 0;
};

}  // namespace game::online::systems
