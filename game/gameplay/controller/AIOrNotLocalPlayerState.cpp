#include "game/gameplay/controller/AIOrNotLocalPlayerState.h"

#include "game/gameplay/controller/panels/IHintController.h"
#include "game/services/texts/FillText.h"

namespace game {

bool AIOrNotLocalPlayerState::RefreshState() {
  refreshVisibleViews();
  if (parent().ProceedingReplay()) setupHint(Translate("LKey_Replay"), "");
  return true;
}

ButtonInteractableResult AIOrNotLocalPlayerState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(parent().ProceedingReplay());
}

void AIOrNotLocalPlayerState::OnConfirmButtonClicked() {
  if (parent().ProceedingReplay()) return parent().SkipReplay();
  setupHint(Translate("LKey_Wait"), "LKey_Online Game Category");
  viewControllersManager().HintController().Show();
}

}  // namespace game
