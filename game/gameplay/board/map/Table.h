#pragma once

#include <glm/vec2.hpp>

#include "engine/interface/Graphic.h"

namespace game {

/// The wooden table on which the map lies, in the light of a lamp. It reaches farther than the camera can see.
class Table : public engine::Graphic {
public:
  /// Sets the size of the map, in board units, and puts decorative objects around it. The map is in the middle of the
  /// table.
  void SetMapSize(const glm::vec2& map);

  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

private:
  void drawBoards(engine::DrawList& list, const glm::mat4& place, const engine::Rect& area) const;

  /// The size of the map, in units of the canvas.
  glm::vec2 covered{0};
};

}  // namespace game
