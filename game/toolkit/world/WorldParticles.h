#pragma once

#include "engine/graphics/Particles.h"
#include "engine/graphics/WorldShape.h"

namespace game {

/// An emitter in the world.
class WorldParticles : public engine::WorldShape {
public:
  engine::Particles Emitter{{}};

protected:
  void OnUpdate() override;
  void Draw(engine::DrawList& list, const glm::mat4& place) override;
};

}  // namespace game
