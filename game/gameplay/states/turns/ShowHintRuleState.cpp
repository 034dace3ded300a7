#include "game/gameplay/states/turns/ShowHintRuleState.h"

#include <fmt/format.h>

#include <utility>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/controller/windows/IHintRulesWindowController.h"
#include "game/rules/model/Expected.h"

namespace game {

bool ShowHintRuleState::RefreshState() {
  const int32_t player = helper().GetLocalPlayerId();
  if (gameModel().Expects<ShowHintRuleE>(player)) {
    const auto status = makeMove(ShowHintRuleA(), player, {.Automatic = true});
    if (status != ActionStatus::OK) {
      DebugLogger_core::LogError(fmt::format("The hints cannot be left: {}", NameOf(status)));
      return false;
    }
    decideNextState();
    return true;
  }
  const HintContent page = FindUnreadPage(gameModel(), player);
  if (page == HintContent::NoType || std::exchange(shown, page) == page) return true;
  auto& window = viewControllersManager().Get<IHintRulesWindowController>();
  window.CurrentHintContent = page;
  window.Refresh();
  window.RequestOpening();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  // On a shared device, the next player has to take the device before he reads the page.
  if (helper().IsLocalMultiplayerGame()) {
    refreshVisibleViews();
    viewControllersManager().PlayersCardsPanel().SetupCardsForPlayer(player);
    viewControllersManager().YourTurnWindow().Open(player);
  }
  return true;
}

void ShowHintRuleState::OnConfirmButtonClicked() {
  const auto& window = viewControllersManager().Get<IHintRulesWindowController>();
  MarkPageAsRead(gameModel(), shown, window.SkipHintNextTime());
  decideNextState();
}

ViewController* ShowHintRuleState::WhichViewControllerShouldBeActiveNow() {
  return shown == HintContent::NoType ? nullptr : viewControllersManager().Find<IHintRulesWindowController>();
}

void ShowHintRuleState::onExit() {
  viewControllersManager().Get<IHintRulesWindowController>().RequestClosing();
}

}  // namespace game
