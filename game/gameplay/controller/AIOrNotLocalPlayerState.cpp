#include "game/gameplay/controller/AIOrNotLocalPlayerState.h"

#include "game/gameplay/controller/panels/IHintController.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

bool AIOrNotLocalPlayerState::RefreshState() {
  refreshVisibleViews();
  if (parent().ProceedingReplay()) setupHint(LanguageManager::GetLocalized("LKey_Replay"), "");
  return true;
}

ButtonInteractableResult AIOrNotLocalPlayerState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(parent().ProceedingReplay());
}

void AIOrNotLocalPlayerState::OnConfirmButtonClicked() {
  if (parent().ProceedingReplay()) return parent().SkipReplay();
  setupHint(LanguageManager::GetLocalized("LKey_Wait"), "LKey_Online Game Category");
  viewControllersManager().HintController().Show();
}

}  // namespace game
