/*
 * Compares the height of the content with that of the viewport and switches the scroll view and
 * its bars accordingly. Each RequestRefresh measures just once, so it has to be called again when
 * the content changes.
 */
#include "kit/controls/scrolling/DisbaleScrollWhenContentFits.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/ScrollBar.h"

namespace game {

void DisbaleScrollWhenContentFits::OnCreated() {
  if (!ScrollRect) ScrollRect = GetNode().Find<engine::ScrollView>();
}

void DisbaleScrollWhenContentFits::RequestRefresh() {
  StartRoutine(refresh());
}

engine::Routine DisbaleScrollWhenContentFits::refresh() {
  co_await engine::EndOfFrame();
  if (!ScrollRect) co_return;
  const auto* content = ScrollRect->Content();
  // With a viewport of 400 and a Padding of 10, content of 410 still fits. Missing content counts
  // as not fitting.
  const bool fits = content && content->Height() <= ScrollRect->Viewport().Height() + Padding;
  if (!fits) ScrollRect->SetNormalizedPosition(engine::Horizontal, 0.5f);
  ScrollRect->SwitchOn(!fits);
  for (const auto axis : {engine::Horizontal, engine::Vertical}) {
    if (auto* bar = ScrollRect->FindBar(axis)) bar->GetNode().SetActive(!fits);
  }
}

}  // namespace game
