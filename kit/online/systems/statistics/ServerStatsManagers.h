#pragma once

#include "kit/framework/statistics/Interfaces.h"
#include "kit/online/systems/play/ObjectGameModelManager_core.h"
#include "kit/online/systems/statistics/StatsSenders.h"

namespace game::online::systems {

/// Changes that the server hasn't got yet. They outlive the run.
class SaveDataHandlerStatsCache_core {
public:
  SaveDataHandlerStatsCache_core();

  void Add(const std::vector<StatChange_core>& changes);
  /// So many of the oldest.
  void Remove(size_t count);
  const std::vector<StatChange_core>& Get() const { return cache; }

private:
  void save() const;

  std::vector<StatChange_core> cache;
};

/// Counts games that are played without the server, and tells it when it can be reached.
class LocalGameServerStatsManager_core {
public:
  LocalGameServerStatsManager_core(IStatsSender_core& sender, IStatsChecker_core& getter,
                                   SaveDataHandlerStatsCache_core& cache, IMatchStatsSystem_core& matchStats);

  void CollectAndSendStats(const GameModel_core& gameModel, const TimelineElement_core& doneTimelineElement,
                           int32_t localPlayerId);
  bool AreAnyStatsInCache() const { return !statsCache.Get().empty(); }
  /// They stay until the server has taken them.
  void SendCachedStats();

private:
  IStatsSender_core& statsSender;
  IStatsChecker_core& statsGetter;
  SaveDataHandlerStatsCache_core& statsCache;
  /// So many are on their way.
  size_t sent = 0;
  engine::Subscription subscriptions[2];
};

/// Counts the game in the current room: what was done counts when the room's game is saved, and not if it failed.
class OnlineGameServerStatsManager_core {
public:
  OnlineGameServerStatsManager_core(IStatsChecker_core& checker, IStatsSender_core& sender, IRoomSystem_core& room,
                                    ObjectGameModelManager_core& models);

  /// What the game had done before anybody listened to it counts, too.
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
