#include "game/gameplay/controller/AIOrNotLocalPlayerState.h"

#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

bool AIOrNotLocalPlayerState::RefreshState() {
  refreshVisibleViews();
  // Soon the moves themselves are told there.
  if (parent().ProceedingReplay() && viewControllersManager().HintController().GetHintText().empty()) {
    setupHint(LanguageManager::GetLocalized("LKey_Replay"), "");
    viewControllersManager().HintController().Show();
  }
  return true;
}

void AIOrNotLocalPlayerState::OnConfirmButtonClicked() {
  if (parent().ProceedingReplay()) return parent().SkipReplay();
  // Who has read and seen enough goes on.
  auto& animations = viewControllersManager().AnimationsManager();
  if (animations.IsAnimating()) return animations.AbortAllAnimations();
  setupHint(LanguageManager::GetLocalized("LKey_Wait"), "LKey_Online Game Category");
  viewControllersManager().HintController().Show();
}

/// The others have finished, or everything was shown.
void AIOrNotLocalPlayerState::onExit() {
  viewControllersManager().HintController().Close();
}

}  // namespace game
