#include "game/gameplay/controller/AIOrNotLocalPlayerState.h"

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/tooltips/TextTooltip.h"

namespace game {

/// What was said about the player's own cards is over.
void AIOrNotLocalPlayerState::onEnter() {
  if (!isOwnTurn()) {
    viewControllersManager().HintController().Close();
    TextTooltip::Instance().Dismiss();
  }
  RefreshState();
}

/// Others only answer something in it.
bool AIOrNotLocalPlayerState::isOwnTurn() const {
  return helper().IsPlayerLocalAndHuman(gameModel().GetCurrentPlayerId());
}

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
  if (isOwnTurn() || parent().CanSkipMovesOfOthers()) return;
  setupHint(LanguageManager::GetLocalized("LKey_Wait"), "LKey_Online Game Category");
  viewControllersManager().HintController().Show();
}

/// The others have finished, or everything was shown.
void AIOrNotLocalPlayerState::onExit() {
  viewControllersManager().HintController().Close();
}

}  // namespace game
