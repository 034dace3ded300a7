#include "game/windows/controls/tabs/PageIndicator.h"

#include <algorithm>

namespace game {

void PageIndicator::OnCreated() {
  if (dots.empty()) SetNumberOfPages(1);
}

void PageIndicator::SetNumberOfPages(int count) {
  const auto wanted = static_cast<size_t>(std::max(count, 1));
  while (dots.size() > wanted) {
    dots.back()->GetNode().Destroy();
    dots.pop_back();
  }
  while (BuildDot && dots.size() < wanted) {
    auto* dot = GetNode().AddChild("Dot", BuildDot).Find<engine::Graphic>();
    if (!dot) return;
    dots.emplace_back(dot);
  }
  arrange();
  SetActivePageId(active);
}

void PageIndicator::SetActivePageId(int page) {
  active = std::clamp(page, 0, std::max(NumberOfPages(), 1) - 1);
  for (int index = 0; index < NumberOfPages(); ++index) {
    dots[index]->SetColor(index == active ? ActivePageIconColor : InactivePageIconColor);
  }
}

/// Places the dots side by side, centred on the element.
void PageIndicator::arrange() {
  if (dots.empty()) return;
  const float step = dots.front()->GetRectangle().Width() + Spacing;
  for (int index = 0; index < NumberOfPages(); ++index) {
    const float place = static_cast<float>(index) - static_cast<float>(NumberOfPages() - 1) / 2;
    dots[index]->GetRectangle().SetAnchoredPosition({place * step, 0});
  }
}

}  // namespace game
