#include "engine/interface/ParticleView.h"

#include "engine/graphics/Pictures.h"

namespace engine {

void ParticleView::OnUpdate() {
  if (Emitter.IsOver()) return;
  Emitter.Advance(static_cast<float>(GetScene().GetClock().Delta()));
  markChanged();
}

void ParticleView::Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  Emitter.Draw(list, GetScene().Service<Pictures>(), place, Color() * tint);
}

}  // namespace engine
