#pragma once

namespace game {

class InputStates;

/// Registers the input states for decisions about forum tiles.
void AddForumStates(InputStates& states);

}  // namespace game
