/*
 * Animates a tab between its two widths, together with the mask and the highlight. The tab doesn't
 * react to the pointer by itself: it only raises events, and their listener calls
 * PointerEnterAnimate or PointerExitAnimate. All optional parts may be unset and are then left
 * out.
 */
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtonsToggle_core.h"

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/effects/Fading.h"

namespace game {

CustomInteractabilityToggle_core* TabHorizontalListWithExpandingButtonsToggle_core::RelatedToggle() const {
  return GetNode().Find<CustomInteractabilityToggle_core>();
}

// A tab without a toggle counts as off.
bool TabHorizontalListWithExpandingButtonsToggle_core::IsRelatedToggleOn() const {
  const auto* toggle = RelatedToggle();
  return toggle && toggle->IsOn();
}

void TabHorizontalListWithExpandingButtonsToggle_core::OnStarted() {
  // A tab starts narrow, unless the row has already made it wide.
  if (!animation) PointerExitAnimate();
}

void TabHorizontalListWithExpandingButtonsToggle_core::animate(bool expands) {
  animation.Kill();
  // The hidden content disappears before the tab shrinks and returns only once it has fully grown,
  // so it's never shown in a tab that is too narrow.
  if (!expands && HiddenContentHolder) HiddenContentHolder->SetActive(false);
  // The motion starts from the present values. A tab turned back at 150 on its way from 100 to 200
  // shrinks from 150 without a jump.
  const float width = LayoutElement ? LayoutElement->Get(engine::Horizontal).Preferred : 0;
  const float hidden = MaskForHiddenContent ? MaskForHiddenContent->Padding().y : 0;
  const float alpha = HighlightCanvasGroup ? HighlightCanvasGroup->Alpha() : 0;
  const float newWidth = expands ? HighlightedWidth : NormalWidth;
  const float newHidden = expands ? 0 : HighlightedWidth;
  // The start and end values are captured by copy, as the motion outlives this call.
  animation = engine::Run(*this,
                          [=, this](float part) {
                            if (LayoutElement)
                              LayoutElement->SetPreferred(engine::Horizontal, engine::Between(width, newWidth, part));
                            if (MaskForHiddenContent)
                              MaskForHiddenContent->SetPadding({0, engine::Between(hidden, newHidden, part), 0, 0});
                            if (HighlightCanvasGroup)
                              HighlightCanvasGroup->SetAlpha(engine::Between(alpha, expands ? 1.f : 0.f, part));
                          },
                          {.Duration = 0.133});
  if (!expands) return;
  animation.SetCompletion([this] {
    if (HiddenContentHolder) HiddenContentHolder->SetActive(true);
  });
}

}  // namespace game
