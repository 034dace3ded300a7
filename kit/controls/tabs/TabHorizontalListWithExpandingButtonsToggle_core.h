#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/RectangleMask.h"
#include "engine/motion/Motion.h"

namespace game {

class CustomInteractabilityToggle_core;

/// A tab that can be wide or narrow. This component must be on the same node as the tab's toggle.
class TabHorizontalListWithExpandingButtonsToggle_core : public engine::Component,
                                                         public engine::PointerEnterHandler,
                                                         public engine::PointerExitHandler {
public:
  /// The layout element that gets the width of the tab as its preferred width.
  engine::Ref<engine::LayoutElement> LayoutElement;
  engine::Ref<engine::RectangleMask> MaskForHiddenContent;
  /// The node that is shown only while the tab is wide.
  engine::Ref<engine::Node> HiddenContentHolder;
  engine::Ref<engine::ElementGroup> HighlightCanvasGroup;
  float NormalWidth = 0;
  float HighlightedWidth = 0;

  engine::Event<void(TabHorizontalListWithExpandingButtonsToggle_core&)> OnTogglePointerEnter;
  engine::Event<void(TabHorizontalListWithExpandingButtonsToggle_core&)> OnTogglePointerExit;

  CustomInteractabilityToggle_core* RelatedToggle() const;
  bool IsRelatedToggleOn() const;
  void PointerEnterAnimate() { animate(true); }
  void PointerExitAnimate() { animate(false); }

  void OnPointerEnter(engine::Pointer&) override { OnTogglePointerEnter(*this); }
  void OnPointerExit(engine::Pointer&) override { OnTogglePointerExit(*this); }

protected:
  void OnStarted() override;

private:
  void animate(bool expands);

  engine::Motion animation;
};

}  // namespace game
