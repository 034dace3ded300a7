#include "kit/controls/effects/ParticleRestarter.h"

namespace game {

void ParticleRestarter::OnEnabled() {
  ListenWhileEnabled(RatioAdjuster->RatioAdjusted, &ParticleRestarter::OnRatioAjust);
}

void ParticleRestarter::OnRatioAjust() {
  for (const auto& particles : Particles) {
    if (particles) particles->Emitter.Restart();
  }
}

}  // namespace game
