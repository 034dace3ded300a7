#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/online/desk/IPeople.h"

namespace game {

/// How the user has done in ranked games of this season.
struct SeasonResult {
  int32_t Rank = 0;
  float Points = 0;
  int32_t GamesFinished = 0;
  int32_t GamesAbandoned = 0;
  int32_t GamesWon = 0;

  friend bool operator==(const SeasonResult&, const SeasonResult&) = default;
};

/// The current season of ranked games. What is known so far is answered at once.
class IRanking {
public:
  virtual ~IRanking() = default;

  /// In the user's language; empty until the server has told it.
  virtual std::string SeasonName() const = 0;
  /// Nothing for whoever hasn't played yet.
  virtual std::optional<SeasonResult> OwnResult() const = 0;
  /// Who stands near the user, the best first.
  virtual std::vector<Person> Opponents() const = 0;
  /// Nothing where it isn't known, or he has none.
  virtual std::optional<int32_t> RankOf(const std::string& userId) const = 0;

  /// Asks for all of it again. Ranks of friends, and of who was there last, are among it.
  virtual void Refresh() = 0;

  engine::Event<void()> OnRankingChanged;
};

}  // namespace game
