#include "game/windows/controls/tooltips/TextTooltipTrigger.h"

#include "game/windows/controls/tooltips/TextTooltip.h"

namespace game {

bool TextTooltipTrigger::Show() {
  OnShow();
  const std::string shown = text.Value.empty() ? "" : text.Text();
  if (shown.find_first_not_of(" \t\n") == shown.npos) {
    Dissmiss();
    return false;
  }
  TextTooltip::Instance().Show(shown, hasTags, *this);
  return true;
}

void TextTooltipTrigger::ShowWith(const std::string& furtherLine) {
  std::string shown = text.Value.empty() ? "" : text.Text();
  if (!shown.empty() && !furtherLine.empty()) shown += "\n";
  shown += furtherLine;
  if (!shown.empty()) TextTooltip::Instance().Show(shown, hasTags, *this, 0);
}

void TextTooltipTrigger::OnPointerDown(engine::Pointer& pointer) {
  TooltipTriggerBase::OnPointerDown(pointer);
  wasShown = TooltipBase::IsShownFor(GetNode());
}

void TextTooltipTrigger::OnPointerUp(engine::Pointer& pointer) {
  TooltipTriggerBase::OnPointerUp(pointer);
  const bool isFinger = pointer.Id >= 0;
  if (isFinger && !wasShown && TooltipBase::IsShownFor(GetNode())) pointer.ClickTarget = nullptr;
}

}  // namespace game
