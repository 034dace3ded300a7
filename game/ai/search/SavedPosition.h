#pragma once

#include "game/ai/search/AITreeLevels.h"

namespace game::ai {

/// A saved copy of everything in a position that moves change and AIMovePerformer::undo doesn't restore.
class SavedPosition {
public:
  SavedPosition(const AISearchPosition& position, const AITreeLevels& levels);
  // Not copyable: the players refer to this object's own gameState.
  SavedPosition(const SavedPosition&) = delete;
  SavedPosition& operator=(const SavedPosition&) = delete;

  /// Overwrites the saved state with the present one of the same search. Allocates nothing.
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
