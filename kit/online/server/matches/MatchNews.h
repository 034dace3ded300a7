#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/Match.h"

namespace game::online::systems {

/// Tells those who have a seat and are away what a step means to them. The room is as it was before.
std::vector<Statement> TellOf(const Match& match, const MatchStep& step, int64_t now);

/// Whoever is there has seen it.
Statement MarkNewsAsSeen(const std::string& userId, const std::string& match);

/// What clients count. The changes add up.
std::vector<Statement> AddStatistics(const std::string& userId, const StatisticChanges& changes);

}  // namespace game::online::systems
