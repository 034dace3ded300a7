#pragma once

#include "kit/framework/statistics/Records.h"
#include "kit/online/systems/play/IMatchStatsSystem_core.h"
#include "kit/online/systems/rooms/IRoomSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"

// Sends statistics of games on the general game model (GameModel_core) to the game server.

namespace game::online::systems {

/// The server's names for statistics, by their ids in the game.
using StatNames = std::map<int32_t, std::string>;

class IStatsSender_core {
public:
  virtual ~IStatsSender_core() = default;
  virtual StatSendResult_core SendStats(const std::vector<StatChange_core>& statChanges) = 0;
};

/// The changes of each player's statistics, by the player's number in the game. Statistics without a name are left out.
std::map<int32_t, StatisticChanges> GetPlayersStats(const std::vector<StatChange_core>& statsToSend,
                                                    const StatNames& names);

/// Sends the statistics of the game in the current room. Only the device of the room's master sends them, for all
/// players.
class OnlineGameStatsSender_core : public IStatsSender_core {
public:
  OnlineGameStatsSender_core(StatNames names, IRoomSystem_core& room, IMatchStatsSystem_core& matchStats)
      : names(std::move(names)), room(room), matchStats(matchStats) {}

  StatSendResult_core SendStats(const std::vector<StatChange_core>& statChanges) override;

private:
  StatNames names;
  IRoomSystem_core& room;
  IMatchStatsSystem_core& matchStats;
};

/// The ids of the statistics that count games.
struct CustomLocalGameStatisticsConfig_core {
  int32_t GamesPlayedID = -1;
  int32_t GamesAbandonedID = -1;
  int32_t GamesFinished = -1;
};

/// Sends the statistics of an offline game for the signed-in user, who is player 0.
class LocalGameStatsSender_core : public IStatsSender_core {
public:
  LocalGameStatsSender_core(StatNames names, CustomLocalGameStatisticsConfig_core config,
                            const IAuthorizationSystem_core& authorization, IMatchStatsSystem_core& matchStats)
      : names(std::move(names)), config(config), authorization(authorization), matchStats(matchStats) {}

  StatSendResult_core SendStats(const std::vector<StatChange_core>& statChanges) override;

private:
  StatNames names;
  CustomLocalGameStatisticsConfig_core config;
  const IAuthorizationSystem_core& authorization;
  IMatchStatsSystem_core& matchStats;
};

}  // namespace game::online::systems
