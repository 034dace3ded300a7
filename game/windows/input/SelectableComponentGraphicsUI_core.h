#pragma once

#include "engine/interface/Graphic.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// Shows pulsing graphics around the selected component while keyboard or gamepad are in use.
class SelectableComponentGraphicsUI_core : public SelectableComponentGraphics {
public:
  std::vector<engine::Ref<engine::Graphic>> AnimatingElements;
  /// Nodes that are shown and hidden with AnimatingElements, but don't pulse.
  std::vector<engine::Ref<engine::Node>> StaticElements;
  float MaxAlpha = 1;
  float MinAlpha = 0.25f;
  double CycleDuration = 2.2;

  bool IsVisible() const { return visible; }
  bool IsAnimating() const;
  void Show() override;
  void Hide() override;
  void BlinkOnce();
  void CancelAnimation();

protected:
  void OnEnabled() override;
  void OnDisabled() override;

private:
  void fadeOut(double seconds);
  void setStaticActive(bool active);

  bool visible = false;
};

}  // namespace game
