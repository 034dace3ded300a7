#pragma once

#include <glm/vec2.hpp>

#include "engine/interface/Graphic.h"

namespace game {

/// The wooden table on which the map lies, in the light of a lamp. It never ends.
class Table : public engine::Graphic {
public:
  /// The map covers so much of its middle, in board units. Around it lies what people need who study a map.
  void Lay(const glm::vec2& map);

  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

private:
  void drawBoards(engine::DrawList& list, const glm::mat4& place, const engine::Rect& area) const;

  /// On the canvas, from its middle.
  glm::vec2 covered{0};
};

}  // namespace game
