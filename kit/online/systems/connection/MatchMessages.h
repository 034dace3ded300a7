#pragma once

#include "kit/online/records/Match.h"

namespace game::online::systems {

/// The messages for a user who has just entered a room: its state, and its saved game.
std::vector<MatchChange> MessagesOfEntry(const Match& match);

/// Applies a step to the match, and returns the messages about it for this user.
std::vector<MatchChange> ApplyAndTell(Match& match, const MatchStep& step, const std::string& userId);

}  // namespace game::online::systems
