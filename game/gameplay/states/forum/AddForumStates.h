#pragma once

namespace game {

class InputStates;

/// Decisions about forum tiles.
void AddForumStates(InputStates& states);

}  // namespace game
