#pragma once

#include "game/ai/search/AITreeLevels.h"

namespace game::ai {

/// What moves change in a position and their undo does not bring back.
class SavedPosition {
public:
  SavedPosition(const AISearchPosition& position, const AITreeLevels& levels);
  // The players stand on its own state of the game.
  SavedPosition(const SavedPosition&) = delete;
  SavedPosition& operator=(const SavedPosition&) = delete;

  /// Another state of the same position. Nothing allocates.
  void Save(const AISearchPosition& position, const AITreeLevels& levels);
  void Restore(AISearchPosition& position, AITreeLevels& levels) const;

  const AIGameState& GameState() const { return gameState; }
  const AIPlayerState& Player(int32_t playerId) const { return *players[playerId]; }

private:
  AIGameState gameState;
  std::vector<std::unique_ptr<AIPlayerState>> players;
  std::vector<AIVertexTypeInfo> levelTypes;
};

}  // namespace game::ai
