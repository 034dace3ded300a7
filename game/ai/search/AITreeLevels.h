#pragma once

#include <vector>

#include "game/ai/search/AIVertex.h"
#include "game/ai/state/AISearchPosition.h"

namespace game::ai {

/// What the levels of the tree stand for. Alone every level is a turn of the AI player: the search plays no opponents.
/// In team play the partner's moves lie between them.
class AITreeLevels {
public:
  explicit AITreeLevels(const AISearchPosition& search);

  const AIVertexTypeInfo& At(int32_t deepLevel) const { return levels.at(search.ReversedDeepLevel(deepLevel)); }
  const std::vector<AIVertexTypeInfo>& All() const { return levels; }
  void Restore(const std::vector<AIVertexTypeInfo>& before) { levels = before; }

  /// In team play some cards change who moves next.
  void manageNextMoves(const AIVertex& played, int32_t deepLevel);

private:
  const AISearchPosition& search;
  std::vector<AIVertexTypeInfo> levels;
};

}  // namespace game::ai
