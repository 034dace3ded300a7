#pragma once

#include <vector>

#include "game/cartography/Canvas.h"
#include "game/cartography/Survey.h"

namespace game {

/// The mountains of a board, drawn one by one as old maps show them.
class Mountains {
public:
  explicit Mountains(const Survey& survey);

  /// Draws those that reach into a canvas, each in the colours of the ground that it stands on.
  void Paint(Canvas& canvas) const;

  /// Whether one stands before a point.
  bool Hide(const glm::vec2& point) const;

private:
  struct Mountain {
    glm::vec2 Foot{};
    float Height = 0;
    float HalfWidth = 0;
    /// Where its summit is, between its ends at -1 and 1.
    float Summit = 0;
    float Snow = 0;
    float Seed = 0;
  };

  static float outlineAt(const Mountain& mountain, float x);
  static void paint(Canvas& canvas, const Canvas& ground, const Mountain& mountain);

  /// From north to south: each may cover those behind it.
  std::vector<Mountain> mountains;
};

}  // namespace game
