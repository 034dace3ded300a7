#pragma once

#include "game/cartography/Canvas.h"
#include "game/cartography/Survey.h"

namespace game {

/// Stands where the sea is emptiest, if there is room.
class CompassRose {
public:
  explicit CompassRose(const Survey& survey);

  void Paint(Canvas& canvas) const;

private:
  glm::vec2 middle{};
  float radius = 0;
};

}  // namespace game
