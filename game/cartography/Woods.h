#pragma once

#include <vector>

#include "game/cartography/Canvas.h"
#include "game/cartography/Mountains.h"
#include "game/cartography/Survey.h"

namespace game {

/// The trees of a board.
class Woods {
public:
  Woods(const Survey& survey, const Mountains& mountains);

  /// Draws the trees that reach into a canvas.
  void Paint(Canvas& canvas) const;

private:
  struct Tree {
    glm::vec2 Foot{};
    float Height = 0;
    bool IsFir = false;
  };

  static void paint(Canvas& canvas, const Tree& tree);

  /// All trees, sorted from north to south, so that southern trees are drawn over northern ones.
  std::vector<Tree> trees;
};

}  // namespace game
