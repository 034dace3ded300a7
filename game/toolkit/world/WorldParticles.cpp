/*
 * Advances an emitter by the scene clock's time step and draws it; once the emitter is over,
 * updates no longer mark a change.
 */
#include "game/toolkit/world/WorldParticles.h"

#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"

namespace game {

void WorldParticles::OnUpdate() {
  if (Emitter.IsOver()) return;
  Emitter.Advance(static_cast<float>(GetScene().GetClock().Delta()));
  markChanged();
}

void WorldParticles::Draw(engine::DrawList& list, const glm::mat4& place) {
  Emitter.Draw(list, GetScene().Service<engine::Pictures>(), place, paint());
}

}  // namespace game
