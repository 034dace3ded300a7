#pragma once

#include <vector>

#include "game/cartography/Canvas.h"
#include "game/cartography/Survey.h"

namespace game {

/// The mountains of a board, each drawn from the side as on old maps.
class Mountains {
public:
  explicit Mountains(const Survey& survey);

  /// Draws the mountains that reach into a canvas, in the colours of the ground below them.
  void Paint(Canvas& canvas) const;

  /// Whether a mountain covers a point.
  bool Hide(const glm::vec2& point) const;

private:
  struct Mountain {
    glm::vec2 Foot{};
    float Height = 0;
    float HalfWidth = 0;
    /// The place of the summit between the left end at -1 and the right end at 1.
    float Summit = 0;
    float Snow = 0;
    float Seed = 0;
  };

  static float outlineAt(const Mountain& mountain, float x);
  static void paint(Canvas& canvas, const Canvas& ground, const Mountain& mountain);

  /// All mountains, sorted from north to south, so that southern mountains are drawn over northern ones.
  std::vector<Mountain> mountains;
};

}  // namespace game
