#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "kit/online/records/StatisticRecords.h"

namespace game::online::systems {

/// Takes the statistics of games to the server.
class IMatchStatsSystem_core {
public:
  virtual ~IMatchStatsSystem_core() = default;

  /// Of the game in the current room.
  virtual void SubmitOnlineGameStatistics(const SubmitStatisticsOpData& data,
                                          std::function<void()> onSuccesfullyFinished) = 0;
  /// Of a game that was played without the server.
  virtual void SubmitOfflineGameStatistics(const CustomLocalGameStatistics& data) = 0;

  engine::Event<void()> OnSumbitLocalStatisticsSuccesfullyFinished;
  engine::Event<void()> OnSumbitLocalStatisticsFailed;
};

}  // namespace game::online::systems
