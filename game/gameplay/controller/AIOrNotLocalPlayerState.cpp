#include "game/gameplay/controller/AIOrNotLocalPlayerState.h"

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/Moments.h"
#include "game/windows/controls/tooltips/TextTooltip.h"

namespace game {

/// Closes hints and tooltips about the player's own cards when other players begin to move.
void AIOrNotLocalPlayerState::onEnter() {
  if (!isOwnTurn() || awaitedPerson() != -1) {
    viewControllersManager().HintController().Close();
    TextTooltip::Instance().Dismiss();
  }
  RefreshState();
}

/// Whether it is the local player's turn, in which other players only make short decisions, such as which goods they
/// gain.
bool AIOrNotLocalPlayerState::isOwnTurn() const {
  return helper().IsPlayerLocalAndHuman(gameModel().GetCurrentPlayerId());
}

/// The id of the person at another device whose move the game waits for; -1 if there is none.
int32_t AIOrNotLocalPlayerState::awaitedPerson() const {
  const int32_t player = gameModel().GetExpectedPlayerId();
  const bool isAwaited = gameModel().GameNetworkMode() == GameNetworkMode::Online && !parent().ProceedingReplay() &&
                         !parent().AIOrNotLocalPlayerProceedingItsTurn() && gameModel().GetPlayerEntityWithID(player) &&
                         helper().GetPlayerType(player, true) == PlayerType::Human &&
                         !helper().IsPlayerLocalAndHuman(player);
  return isAwaited ? player : -1;
}

bool AIOrNotLocalPlayerState::RefreshState() {
  refreshVisibleViews();
  auto& hint = viewControllersManager().HintController();
  // After a replay that had nothing to show, the hint bar still says that a replay is running.
  const bool isReplayOver = !parent().ProceedingReplay();
  if (isReplayOver && hint.GetHintText() == LanguageManager::GetLocalized("LKey_Replay")) hint.Close();
  // Keep a text that the hint bar already shows. Texts about the moves of others will soon replace it.
  if (!hint.GetHintText().empty()) return true;
  const int32_t awaited = awaitedPerson();
  if (parent().ProceedingReplay()) {
    setupHint(LanguageManager::GetLocalized("LKey_Replay"), "");
  } else if (awaited != -1) {
    callAwaited(awaited);
  } else {
    return true;
  }
  hint.Show();
  return true;
}

void AIOrNotLocalPlayerState::callAwaited(int32_t player) {
  const auto name = gameModel().GetComponentData<Name>(gameModel().GetPlayerEntityWithID(player)).Value.String();
  std::string text = LanguageManager::GetLocalized("LKey_Turn1Txt") + " " + WithoutTags(name);
  awaitedUntil = viewControllersManager().MultiplayerHelper().MoveUntil();
  if (awaitedUntil != 0) text = Enumerate({text, UntilWhen(awaitedUntil)});
  setupHint(text, "");
}

void AIOrNotLocalPlayerState::OnUpdate() {
  if (awaitedUntil == viewControllersManager().MultiplayerHelper().MoveUntil()) return;
  // Replace the text only if the hint bar doesn't show the moves of others meanwhile.
  const bool isStillSeen = viewControllersManager().HintController().GetHintText() == confirmTooltipText;
  const int32_t awaited = awaitedPerson();
  if (isStillSeen && awaited != -1) callAwaited(awaited);
}

void AIOrNotLocalPlayerState::OnConfirmButtonClicked() {
  // Confirm skips the remaining moves or animations of others.
  if (parent().CanSkipMovesOfOthers()) return parent().SkipMovesOfOthers();
  auto& animations = viewControllersManager().AnimationsManager();
  if (animations.IsAnimating()) return animations.AbortAllAnimations();
  if (isOwnTurn() || parent().AIOrNotLocalPlayerProceedingItsTurn()) return;
  setupHint(LanguageManager::GetLocalized("LKey_Wait"), "LKey_Online Game Category");
  viewControllersManager().HintController().Show();
}

/// Closes the hint when the others have finished or all their moves were shown.
void AIOrNotLocalPlayerState::onExit() {
  viewControllersManager().HintController().Close();
}

}  // namespace game
