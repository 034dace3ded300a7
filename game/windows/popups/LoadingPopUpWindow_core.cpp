#include "game/windows/popups/LoadingPopUpWindow_core.h"

#include <algorithm>

#include "engine/motion/Places.h"
#include "game/services/texts/FillText.h"

namespace game {

void LoadingPopUpWindow_core::OnEnabled() {
  PopUpWindow::OnEnabled();
  if (!Ship) return;
  const auto turned = [](float degrees) { return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)); };
  const engine::Pace wave{.Duration = 1.1, .Curve = engine::Ease::InOutSine};
  engine::Sequence(*Ship)
      .Append(engine::MoveFrom(engine::LocalRotation(*Ship), turned(-7), turned(7), wave))
      .Append(engine::MoveFrom(engine::LocalRotation(*Ship), turned(7), turned(-7), wave))
      .Repeat();
}

void LoadingPopUpWindow_core::OnDisabled() {
  if (Ship) engine::StopMotions(*Ship);
  PopUpWindow::OnDisabled();
}

bool LoadingPopUpWindow_core::IsShown() {
  const auto* popUp = live<LoadingPopUpWindow_core>();
  return popUp && popUp->IsVisbile();
}

void LoadingPopUpWindow_core::Show() {
  if (TitleLabel) TitleLabel->SetText(Translate("LKey_Core_Loading..."));
  ++triggerCount;
  showWindow();
}

void LoadingPopUpWindow_core::Close() {
  triggerCount = std::max(triggerCount - 1, 0);
  if (triggerCount == 0) PopUpWindow::Close();
}

void LoadingPopUpWindow_core::ForceClose() {
  triggerCount = 0;
  PopUpWindow::Close();
}

}  // namespace game
