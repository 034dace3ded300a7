#pragma once

#include "kit/framework/statistics/Interfaces.h"
#include "kit/online/systems/play/ObjectGameModelManager_core.h"
#include "kit/online/systems/statistics/StatsSenders.h"

namespace game::online::systems {

/// The changes of statistics that the server hasn't received yet. The changes are kept in a file.
class SaveDataHandlerStatsCache_core {
public:
  SaveDataHandlerStatsCache_core();

  void Add(const std::vector<StatChange_core>& changes);
  /// Removes the `count` oldest changes.
  void Remove(size_t count);
  const std::vector<StatChange_core>& Get() const { return cache; }

private:
  void save() const;

  std::vector<StatChange_core> cache;
};

/// Collects the statistics of offline games, and sends them when the server can be reached.
class LocalGameServerStatsManager_core {
public:
  LocalGameServerStatsManager_core(IStatsSender_core& sender, IStatsChecker_core& getter,
                                   SaveDataHandlerStatsCache_core& cache, IMatchStatsSystem_core& matchStats);

  void CollectAndSendStats(const GameModel_core& gameModel, const TimelineElement_core& doneTimelineElement,
                           int32_t localPlayerId);
  bool AreAnyStatsInCache() const { return !statsCache.Get().empty(); }
  /// Sends all stored changes. The changes are removed when the server has accepted them.
  void SendCachedStats();

private:
  IStatsSender_core& statsSender;
  IStatsChecker_core& statsGetter;
  SaveDataHandlerStatsCache_core& statsCache;
  /// The number of changes that were sent and aren't accepted yet.
  size_t sent = 0;
  engine::Subscription subscriptions[2];
};

/// Collects the statistics of the game in the current room, and sends them when the game is saved on the server. If an
/// action fails, the changes since the last save are dropped.
class OnlineGameServerStatsManager_core {
public:
  OnlineGameServerStatsManager_core(IStatsChecker_core& checker, IStatsSender_core& sender, IRoomSystem_core& room,
                                    ObjectGameModelManager_core& models);

  /// Counts what the game has done at its start, before its events were subscribed to.
  void OnGameStarted(const GameModel_core& gameModel);

private:
  void onPerformedAction(const GameModel_core& gameModel);
  void onGameSavedOnServer();

  IStatsChecker_core& statsChecker;
  IStatsSender_core& sender;
  IRoomSystem_core& room;
  std::vector<StatChange_core> cachedStatChanges;
  engine::Subscription subscriptions[3];
};

}  // namespace game::online::systems
