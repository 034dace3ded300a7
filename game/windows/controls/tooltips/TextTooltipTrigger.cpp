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

}  // namespace game
