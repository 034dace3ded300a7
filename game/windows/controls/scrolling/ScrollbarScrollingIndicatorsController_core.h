#pragma once

#include "engine/interface/RectangleMask.h"
#include "engine/interface/ScrollBar.h"
#include "game/windows/input/ContinuousPressButton_core.h"

namespace game {

/// Arrows at the ends of a scrolled row where it goes on, and buttons that scroll while they are held.
class ScrollbarScrollingIndicatorsController_core : public engine::Component {
public:
  engine::Ref<engine::ScrollBar> Scrollbar;
  engine::Ref<engine::Node> ScrollbarLeftIndicator;
  engine::Ref<engine::Node> ScrollbarRightIndicator;
  engine::Ref<ContinuousPressButton_core> ScrollbarLeftButton;
  engine::Ref<ContinuousPressButton_core> ScrollbarRightButton;
  /// A handle that is larger than this part needs no arrows.
  float MinScrollbarSizeToShowIndicators = 0.9f;
  float ScrollbarLeftIndicatorLimit = 0.05f;
  float ScrollbarRightIndicatorLimit = 0.98f;
  /// Of the bar's value, in a second.
  float ScrollingSpeed = 0.5f;

protected:
  void OnUpdate() override;
  void OnLateUpdate() override;
  virtual void adjustScrollArrowsVisibility(float scrollbarSize, float scrollbarValue);
};

/// The same. A mask cuts the row off before an arrow, and not at all where there is none.
class ScrollbarScrollingIndicatorsWithMaskController_core : public ScrollbarScrollingIndicatorsController_core {
public:
  engine::Ref<engine::RectangleMask> Mask;

protected:
  void adjustScrollArrowsVisibility(float scrollbarSize, float scrollbarValue) override;
};

}  // namespace game
