#pragma once

#include "kit/online/records/RoomMessages.h"

// What clients tell the game server of games that were played without it, and how it counts.

namespace game::online::systems {

struct CustomStatisticCollectionSubmitingByClient {
  StatisticChanges stats = {};
};

struct CustomLocalGameStatistics {
  CustomStatisticCollectionSubmitingByClient customStatistics = {};
  int32_t gamesPlayed = 0;
  int32_t gamesAbandoned = 0;
  std::vector<int32_t> gamesFinished = {};
};

enum class TrackableOnlineStatType : int32_t { Core = 1, Custom };
/// How the values of a statistic become one.
enum class StatOperationType : int32_t { Invalid, BestMax, BestMin, Average, MostPopular, Increment };
/// Bits: where a statistic is kept.
enum class StatTrackingRange : int32_t { Invalid = 0, Personal = 1, Global = 2, PersonalLifetime = 4 };

/// One of the statistics that are tracked. Its id names it, whatever its type.
struct OnlineStat_core {
  static constexpr const char* InGameClassName = "Dozez.Online.Data.Statistics.OnlineStat";

  OnlineStat_core(std::string id, TrackableOnlineStatType) : StatID(std::move(id)) {}
  static OnlineStat_core Unknown() { return {"Unknown", TrackableOnlineStatType::Core}; }
  static OnlineStat_core GamesCompleted() { return {"GamesCompleted", TrackableOnlineStatType::Core}; }

  std::string StatID;

  friend bool operator==(const OnlineStat_core&, const OnlineStat_core&) = default;
};

}  // namespace game::online::systems
