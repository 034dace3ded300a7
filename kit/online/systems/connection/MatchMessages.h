#pragma once

#include "kit/online/records/Match.h"

namespace game::online::systems {

/// What somebody hears when he comes in: the room's state, and its saved game.
std::vector<MatchChange> MessagesOfEntry(const Match& match);

/// Applies the step, and answers what this user hears of it.
std::vector<MatchChange> ApplyAndTell(Match& match, const MatchStep& step, const std::string& userId);

}  // namespace game::online::systems
