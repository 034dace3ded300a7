#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/Match.h"

namespace game::online::systems {

/// Returns the statements that store notifications about a step, for the users who have a seat but aren't in the match
/// now. `match` is the state before the step.
std::vector<Statement> NotificationStatements(const Match& match, const MatchStep& step, int64_t now);

/// Marks the user's notifications about a match as seen, because he has entered it.
Statement MarkNewsAsSeen(const std::string& userId, const std::string& match);

/// Adds values to the statistics of a user.
std::vector<Statement> AddStatistics(const std::string& userId, const StatisticChanges& changes);

}  // namespace game::online::systems
