#pragma once

#include "kit/online/records/RoomMessages.h"

// Statistics of games that were played offline, as clients send them to the game server, and the kinds of statistics.

namespace game::online::systems {

struct CustomStatisticCollectionSubmitingByClient {  // Misspelt: CustomStatisticCollectionSubmittingByClient.
  StatisticChanges stats = {};
};

struct CustomLocalGameStatistics {
  CustomStatisticCollectionSubmitingByClient customStatistics = {};
  int32_t gamesPlayed = 0;
  int32_t gamesAbandoned = 0;
  std::vector<int32_t> gamesFinished = {};
};

enum class TrackableOnlineStatType : int32_t { Core = 1, Custom };
/// How the recorded values of a statistic are combined into one.
enum class StatOperationType : int32_t { Invalid, BestMax, BestMin, Average, MostPopular, Increment };
/// Where a statistic is kept. The values are bit flags.
enum class StatTrackingRange : int32_t { Invalid = 0, Personal = 1, Global = 2, PersonalLifetime = 4 };

/// A statistic that the server tracks. StatID alone identifies it.
struct OnlineStat_core {
  static constexpr const char* InGameClassName = "Dozez.Online.Data.Statistics.OnlineStat";

  OnlineStat_core(std::string id, TrackableOnlineStatType) : StatID(std::move(id)) {}
  static OnlineStat_core Unknown() { return {"Unknown", TrackableOnlineStatType::Core}; }
  static OnlineStat_core GamesCompleted() { return {"GamesCompleted", TrackableOnlineStatType::Core}; }

  std::string StatID;

  friend bool operator==(const OnlineStat_core&, const OnlineStat_core&) = default;
};

}  // namespace game::online::systems
