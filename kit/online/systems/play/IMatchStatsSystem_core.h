#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "kit/online/records/StatisticRecords.h"

namespace game::online::systems {

/// Sends statistics of games to the server.
class IMatchStatsSystem_core {
public:
  virtual ~IMatchStatsSystem_core() = default;

  /// Sends statistics of the game in the current room.
  virtual void SubmitOnlineGameStatistics(const SubmitStatisticsOpData& data,
                                          std::function<void()> onSuccesfullyFinished) = 0;
  /// Sends statistics of an offline game.
  virtual void SubmitOfflineGameStatistics(const CustomLocalGameStatistics& data) = 0;

  engine::Event<void()> OnSumbitLocalStatisticsSuccesfullyFinished;  // Misspelt: Submit and Successfully.
  engine::Event<void()> OnSumbitLocalStatisticsFailed;
};

}  // namespace game::online::systems
