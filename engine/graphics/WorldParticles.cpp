#include "engine/graphics/WorldParticles.h"

#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"

namespace engine {

void WorldParticles::OnUpdate() {
  if (Emitter.IsOver()) return;
  Emitter.Advance(static_cast<float>(GetScene().GetClock().Delta()));
  markChanged();
}

void WorldParticles::Draw(DrawList& list, const glm::mat4& place) {
  Emitter.Draw(list, GetScene().Service<Pictures>(), place, Color(Material::Color));
}

}  // namespace engine
