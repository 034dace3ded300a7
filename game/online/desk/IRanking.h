#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/online/desk/IPeople.h"

namespace game {

/// The user's results in the ranked games of this season.
struct SeasonResult {
  int32_t Rank = 0;
  float Points = 0;
  int32_t GamesFinished = 0;
  int32_t GamesAbandoned = 0;
  int32_t GamesWon = 0;

  friend bool operator==(const SeasonResult&, const SeasonResult&) = default;
};

/// The current season of ranked games. Calls return at once what is known so far.
class IRanking {
public:
  virtual ~IRanking() = default;

  /// The season's name in the user's language; empty until the server has sent it.
  virtual std::string SeasonName() const = 0;
  /// The user's results; nullopt if he hasn't played a ranked game in this season.
  virtual std::optional<SeasonResult> OwnResult() const = 0;
  /// The users whose ranks are near that of the user, the best first.
  virtual std::vector<Person> Opponents() const = 0;
  /// A user's rank; nullopt if he has no rank, or if his rank isn't known.
  virtual std::optional<int32_t> RankOf(const std::string& userId) const = 0;

  /// Requests the season, the user's results and the ranks again, including the ranks of friends and of the users who
  /// were online last.
  virtual void Refresh() = 0;

  engine::Event<void()> OnRankingChanged;
};

}  // namespace game
