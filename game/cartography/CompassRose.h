#pragma once

#include "game/cartography/Canvas.h"
#include "game/cartography/Survey.h"

namespace game {

/// A compass rose on the emptiest part of the sea. It isn't drawn if there is no room.
class CompassRose {
public:
  explicit CompassRose(const Survey& survey);

  void Paint(Canvas& canvas) const;

private:
  glm::vec2 middle{};
  float radius = 0;
};

}  // namespace game
