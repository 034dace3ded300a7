#pragma once

#include <vector>

#include "game/ai/search/AIVertex.h"
#include "game/ai/state/AISearchPosition.h"

namespace game::ai {

/// Who acts on each level of the search tree, and how. Without team play, every level is a turn of the AI player,
/// because moves of opponents aren't searched. In team play the partner's moves lie between them.
class AITreeLevels {
public:
  explicit AITreeLevels(const AISearchPosition& search);

  const AIVertexTypeInfo& At(int32_t deepLevel) const { return levels.at(search.ReversedDeepLevel(deepLevel)); }
  const std::vector<AIVertexTypeInfo>& All() const { return levels; }
  void Restore(const std::vector<AIVertexTypeInfo>& before) { levels = before; }

  /// Plans the next levels again after a card was played, because in team play some cards change the order of moves.
  void manageNextMoves(const AIVertex& played, int32_t deepLevel);

private:
  const AISearchPosition& search;
  std::vector<AIVertexTypeInfo> levels;
};

}  // namespace game::ai
