#pragma once

#include "engine/graphics/Particles.h"
#include "engine/interface/Graphic.h"

namespace engine {

/// A particle emitter on a canvas, at the pivot of its element. Masks apply to it.
class ParticleView : public Graphic {
public:
  Particles Emitter{{}};

  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnUpdate() override;
};

}  // namespace engine
