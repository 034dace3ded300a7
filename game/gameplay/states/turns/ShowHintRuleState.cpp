/*
 * Walks through the pages that FindRulePages lists for the game and makes the ShowHintRuleA move
 * when none is left. nextPage compares that list with readPages, RefreshState puts the result into
 * the window, and OnConfirmButtonClicked marks the page as read before it looks for another. Both
 * paths end in finish, which goes on to the next state only if the move returns OK.
 */
#include "game/gameplay/states/turns/ShowHintRuleState.h"

#include <fmt/format.h>

#include <utility>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IHintRulesWindowController.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/HintRuleSystem.h"

namespace game {

HintContent ShowHintRuleState::nextPage() const {
  // If several people share the device, the first of them reads the pages for all.
  if (gameModel().GameNetworkMode() == GameNetworkMode::Local &&
      gameModel().GetSystem<HintRuleSystem>().HasAnyHumanPlayerHadShowHintActionAdded()) {
    return HintContent::NoType;
  }
  for (const HintContent page : FindRulePages(gameModel())) {
    if (!readPages.contains(page)) return page;
  }
  return HintContent::NoType;
}

bool ShowHintRuleState::RefreshState() {
  const HintContent page = nextPage();
  if (page == HintContent::NoType) {
    // Without a page to show, the move is made at once and marked as automatic. After a click on
    // the last page it is not.
    finish(true);
    return true;
  }
  auto& window = viewControllersManager().Get<IHintRulesWindowController>();
  // Refresh the window only for another page, because that resets its toggle.
  if (std::exchange(shown, page) != page) {
    window.CurrentHintContent = page;
    window.Refresh();
  }
  window.RequestOpening();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  return true;
}

void ShowHintRuleState::OnConfirmButtonClicked() {
  auto& window = viewControllersManager().Get<IHintRulesWindowController>();
  const HintContent page = nextPage();
  readPages.insert(page);
  // The toggle has to be read before RefreshState below, because the window clears it when it is
  // refreshed for the next page.
  if (window.SkipHintNextTime()) HideRulePageForEver(gameModel(), page);
  if (nextPage() == HintContent::NoType) return finish(false);
  window.RequestMinimising();
  RefreshState();
}

void ShowHintRuleState::finish(bool automatic) {
  // If the move is refused, the state stays as it is and the status is logged.
  const auto status = makeMove(ShowHintRuleA(), helper().GetLocalPlayerId(), {.Automatic = automatic});
  if (status == ActionStatus::OK) return decideNextState();
  DebugLogger_core::LogError(fmt::format("The pages about the rules can't be left: {}", NameOf(status)));
}

ViewController* ShowHintRuleState::WhichViewControllerShouldBeActiveNow() {
  const bool isReading = gameModel().Expects<ShowHintRuleE>(helper().GetLocalPlayerId());
  return isReading ? viewControllersManager().Find<IHintRulesWindowController>() : nullptr;
}

void ShowHintRuleState::onExit() {
  viewControllersManager().Get<IHintRulesWindowController>().RequestClosing();
}

}  // namespace game
