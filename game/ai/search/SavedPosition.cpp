/*
 * Keeps a snapshot of a search position that can be refreshed and written back many times. The
 * constructor allocates the copies once; Save and Restore then copy only the changing parts, in
 * opposite directions.
 */
#include "game/ai/search/SavedPosition.h"

namespace game::ai {

SavedPosition::SavedPosition(const AISearchPosition& position, const AITreeLevels& levels)
    : gameState(position.GameState), players(position.PlayerStates.size()), levelTypes(levels.All()) {
  for (size_t player = 0; player < players.size(); ++player) {
    const auto& state = position.PlayerStates[player];
    // Players without a state stay null, and Save and Restore skip them, so a later position must
    // have a state in the same slots.
    if (state) players[player] = std::make_unique<AIPlayerState>(*state, gameState);
  }
}

void SavedPosition::Save(const AISearchPosition& position, const AITreeLevels& levels) {
  gameState.CopySomeOfTheElements(position.GameState);
  for (size_t player = 0; player < players.size(); ++player) {
    if (players[player]) players[player]->CopySomeOfTheElements(*position.PlayerStates[player]);
  }
  levelTypes = levels.All();
}

void SavedPosition::Restore(AISearchPosition& position, AITreeLevels& levels) const {
  position.GameState.CopySomeOfTheElements(gameState);
  for (size_t player = 0; player < players.size(); ++player) {
    if (players[player]) position.PlayerStates[player]->CopySomeOfTheElements(*players[player]);
  }
  levels.Restore(levelTypes);
}

}  // namespace game::ai
