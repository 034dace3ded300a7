#pragma once

#include <vector>

#include "engine/interface/ParticleView.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"

namespace game {

/// Restarts particle effects when the picture to which they belong has been fitted to a new size of the window.
class ParticleRestarter : public engine::Component {
public:
  std::vector<engine::Ref<engine::ParticleView>> Particles;
  engine::Ref<WindowRatioAdjuster> RatioAdjuster;

protected:
  void OnEnabled() override;

private:
  void OnRatioAjust();  // Misspelt: OnRatioAdjust.
};

}  // namespace game
