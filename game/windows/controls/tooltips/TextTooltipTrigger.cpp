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
  const auto [position, pivot] = getPositionParameters();
  TextTooltip::Instance().Show(shown, hasTags, position, pivot, GetNode());
  return true;
}

void TextTooltipTrigger::ShowWith(const std::string& furtherLine) {
  const std::string shown = text.Value.empty() ? "" : text.Text() + "\n";
  const auto [position, pivot] = getPositionParameters();
  TextTooltip::Instance().Show(shown + furtherLine, hasTags, position, pivot, GetNode(), 0);
}

}  // namespace game
