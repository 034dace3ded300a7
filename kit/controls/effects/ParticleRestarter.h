#pragma once

#include <vector>

#include "engine/interface/ParticleView.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"

namespace game {

/// Begins effects anew when the picture that they belong to has been fitted to another window.
class ParticleRestarter : public engine::Component {
public:
  std::vector<engine::Ref<engine::ParticleView>> Particles;
  engine::Ref<WindowRatioAdjuster> RatioAdjuster;

protected:
  void OnEnabled() override;

private:
  void OnRatioAjust();
};

}  // namespace game
