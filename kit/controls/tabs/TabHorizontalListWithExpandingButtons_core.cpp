/*
 * Keeps one tab of the row wide by listening to the pointer events of all of them. Entering a tab
 * widens it and narrows the others; leaving it hands the width back to the tab that is switched
 * on. On being enabled, the row can also switch on an initial tab, one frame later.
 */
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtons_core.h"

#include "game/foundation/DebugLogger_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/CustomInteractabilityGraphicsChangers.h"
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtonsToggle_core.h"

namespace game {

using Tab = TabHorizontalListWithExpandingButtonsToggle_core;

void TabHorizontalListWithExpandingButtons_core::OnCreated() {
  for (const auto& tab : Toggles) {
    if (!tab) continue;
    // The widths of the row replace those set on the tabs.
    tab->NormalWidth = NormalWidth;
    tab->HighlightedWidth = HighlightedWidth;
    Listen(tab->OnTogglePointerEnter, [this](Tab& entered) { expandOnly(entered); });
    Listen(tab->OnTogglePointerExit, [this](Tab& left) { pointerLeft(left); });
  }
}

void TabHorizontalListWithExpandingButtons_core::OnEnabled() {
  // The exchange returns the old value, which is false only the first time.
  const bool isFirst = !std::exchange(wasEnabled, true);
  if (isFirst || SelectInitialToggleOnEveryOnEnable) StartRoutine(selectInitial());
}

engine::Routine TabHorizontalListWithExpandingButtons_core::selectInitial() {
  // Waits until the tabs have started, which makes them narrow.
  co_await engine::NextFrame();
  if (!InitialyOnToggleIndex) co_return;
  const size_t index = *InitialyOnToggleIndex;
  // An index beyond the end, an empty entry and a tab without a toggle all lead to the warning
  // below.
  auto* tab = index < Toggles.size() ? Toggles[index].Get() : nullptr;
  auto* toggle = tab ? tab->RelatedToggle() : nullptr;
  if (!toggle) {
    DebugLogger_core::LogWarning("There is no tab to be switched on at " + std::to_string(index));
    co_return;
  }
  toggle->SetOnQuietly(true);
  toggle->Select();
  expandOnly(*tab);
  for (const auto& other : Toggles) {
    if (!other || other == tab) continue;
    auto* changer = other->GetNode().Find<CustomInteractabilityGraphicsChangerBase_core>();
    if (changer) changer->RequestRefreshOfGraphics();
  }
}

// Tabs that already have the right width are animated too, which changes nothing visible since
// they start from their present width.
void TabHorizontalListWithExpandingButtons_core::expandOnly(const Tab& tab) {
  for (const auto& other : Toggles) {
    if (!other) continue;
    if (other == &tab) {
      other->PointerEnterAnimate();
    } else {
      other->PointerExitAnimate();
    }
  }
}

// If tab 1 is on and the pointer leaves tab 3, tab 3 shrinks and tab 1 grows again. If the pointer
// leaves tab 1 itself, it stays wide.
void TabHorizontalListWithExpandingButtons_core::pointerLeft(Tab& tab) {
  if (tab.IsRelatedToggleOn()) return;
  tab.PointerExitAnimate();
  for (const auto& other : Toggles) {
    if (other && other->IsRelatedToggleOn()) other->PointerEnterAnimate();
  }
}

}  // namespace game
