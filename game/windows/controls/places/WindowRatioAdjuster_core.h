#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Scales a picture so that it covers the window, whatever the proportions of both are.
class WindowRatioAdjuster_core : public engine::Component {
public:
  engine::Ref<engine::Node> ImageToAdjust;
  engine::Ref<engine::Node> WindowCanvas;
  engine::Event<void()> RatioAdjusted;

  void AdjustImage();

protected:
  void OnCreated() override { AdjustImage(); }
  void OnLateUpdate() override;

private:
  glm::vec2 windowSize{0};
};

using WindowRatioAdjuster = WindowRatioAdjuster_core;

}  // namespace game
