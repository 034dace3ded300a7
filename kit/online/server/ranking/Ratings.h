#pragma once

#include <functional>

#include "game/online/server/storage/Storage.h"
#include "kit/online/records/Match.h"

// Computes new scores after ranked games by the Elo method: a victory over better players brings more.

namespace game::online::systems {

/// The results of the players who are to be rated, by user id.
using Outcomes = std::map<std::string, ActorGameResult>;

struct Rating {
  /// The result from which the rating was computed.
  ActorGameResult Outcome = {};
  /// The outcome, completed by the player's new score and rank.
  ActorGameResult Result = {};
  /// Stores the new rating. The write is refused if the user has been rated for another game meanwhile; the rating must
  /// then be computed again.
  std::vector<Statement> Write = {};
};
using Ratings = std::map<std::string, Rating>;

/// The results that these changes of a match contain. Empty if the match isn't ranked.
Outcomes OutcomesIn(const Match& match, const std::vector<MatchChange>& changes);
bool AreRated(const Ratings& ratings, const Outcomes& outcomes);

/// Reads the scores of all players of the match, and passes the new ratings to the handler.
void Rate(Storage& storage, const Match& match, const Outcomes& outcomes, int64_t now,
          std::function<void(const Ratings&)> handler);

/// Writes the ratings into the results that `changes` contain. Returns the statements that store them, which must be
/// written together with the step.
std::vector<Statement> TakeRatings(const Match& match, std::vector<MatchChange>& changes, const Ratings& ratings);

}  // namespace game::online::systems
