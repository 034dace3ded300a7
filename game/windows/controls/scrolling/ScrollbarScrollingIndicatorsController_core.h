#pragma once

#include "engine/interface/RectangleMask.h"
#include "engine/interface/ScrollBar.h"
#include "game/windows/input/ContinuousPressButton_core.h"

namespace game {

/// Shows an arrow at each end of a scrolled row where more follows, and scrolls the row while one of its buttons is
/// held.
class ScrollbarScrollingIndicatorsController_core : public engine::Component {
public:
  engine::Ref<engine::ScrollBar> Scrollbar;
  engine::Ref<engine::Node> ScrollbarLeftIndicator;
  engine::Ref<engine::Node> ScrollbarRightIndicator;
  engine::Ref<ContinuousPressButton_core> ScrollbarLeftButton;
  engine::Ref<ContinuousPressButton_core> ScrollbarRightButton;
  /// The arrows are hidden while the handle takes a larger part of the scroll bar than this.
  float MinScrollbarSizeToShowIndicators = 0.9f;
  float ScrollbarLeftIndicatorLimit = 0.05f;
  float ScrollbarRightIndicatorLimit = 0.98f;
  /// Change of the scroll bar's value per second while a button is held.
  float ScrollingSpeed = 0.5f;

protected:
  void OnUpdate() override;
  void OnLateUpdate() override;
  virtual void adjustScrollArrowsVisibility(float scrollbarSize, float scrollbarValue);
};

/// Shows arrows like its base class, at a row with a mask. Where an arrow is shown, the mask gets narrower, so that the
/// row isn't drawn behind the arrow.
class ScrollbarScrollingIndicatorsWithMaskController_core : public ScrollbarScrollingIndicatorsController_core {
public:
  engine::Ref<engine::RectangleMask> Mask;

protected:
  void adjustScrollArrowsVisibility(float scrollbarSize, float scrollbarValue) override;
};

}  // namespace game
