#pragma once

#include "engine/graphics/Particles.h"
#include "engine/graphics/WorldShape.h"

namespace engine {

/// A particle emitter in the world.
class WorldParticles : public WorldShape {
public:
  Particles Emitter{{}};

protected:
  void OnUpdate() override;
  void Draw(DrawList& list, const glm::mat4& place) override;
};

}  // namespace engine
