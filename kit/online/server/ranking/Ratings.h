#pragma once

#include <functional>

#include "game/online/server/storage/Storage.h"
#include "kit/online/records/Match.h"

// Who wins a ranked game against better players gains more.

namespace game::online::systems {

/// How the game ended for those whose rating it decides, by user.
using Outcomes = std::map<std::string, ActorGameResult>;

struct Rating {
  /// What it was worked out from.
  ActorGameResult Outcome = {};
  /// The same with what it changes.
  ActorGameResult Result = {};
  /// Refused where he has ended another game meanwhile: then it is worked out anew.
  std::vector<Statement> Write = {};
};
using Ratings = std::map<std::string, Rating>;

/// What these changes of a room decide; nothing in rooms that aren't ranked.
Outcomes OutcomesIn(const Match& match, const std::vector<MatchChange>& changes);
bool AreRated(const Ratings& ratings, const Outcomes& outcomes);

/// Reads how everybody stands, and answers what the outcomes make of it.
void Rate(Storage& storage, const Match& match, const Outcomes& outcomes, int64_t now,
          std::function<void(const Ratings&)> handler);

/// Completes the results in the changes. What it answers belongs into the same commit.
std::vector<Statement> TakeRatings(const Match& match, std::vector<MatchChange>& changes, const Ratings& ratings);

}  // namespace game::online::systems
