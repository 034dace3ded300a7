#include "game/gameplay/states/cards/ReturnCardToHandState.h"

#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/rules/model/Actions.h"
#include "game/services/media/FxSingleton_core.h"

namespace game {

void ReturnCardToHandState::onEnter() {
  viewControllersManager().PlayersCardsPanel().SetInteractable(false);
  RefreshState();
}

bool ReturnCardToHandState::RefreshState() {
  if (!std::exchange(isReturning, true)) startRoutine(returnCards());
  return true;
}

void ReturnCardToHandState::onExit() {
  auto& hand = viewControllersManager().PlayersCardsPanel();
  hand.SetupCardsForPlayer(gameModel().GetCurrentPlayerId(), {.Animating = false});
  hand.HidePanel();
  hand.SetInteractable(true);
}

engine::Routine ReturnCardToHandState::returnCards() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  auto& hand = viewControllersManager().PlayersCardsPanel();
  // Wait a frame, because the Tribune's own card is still leaving the hand.
  auto frame = engine::NextFrame();
  co_await frame;
  if (gameModel().HasComponent<OtherPlayerActionTarget>(gameModel().GetExpected(player))) {
    // The partner's hand isn't visible, so his cards return to it without an animation.
    makeMove(ReturnCardsToHandA(), player, {.Automatic = true});
    isReturning = false;
    decideNextState();
    co_return;
  }
  hand.ShowDiscardedCardsOneTime(player);
  auto shown = hand.TransformAnimation().Settled();
  co_await shown;
  hand.AnimateDiscardedCardsToCenter();
  FxSingleton_core::Instance().PlayFx("SOUND_TRYBUN_CARDS_TO_CENTER");
  auto gathered = hand.TransformAnimation().Settled();
  co_await gathered;
  makeMove(ReturnCardsToHandA(), player, {.Automatic = true});
  hand.SetupCardsForPlayer(player, {.ShowsLastPlayed = false});
  FxSingleton_core::Instance().PlayFx("SOUND_TRYBUN_RETURN_TO_HAND");
  auto returned = hand.TransformAnimation().Settled();
  co_await returned;
  isReturning = false;
  decideNextState();
}

}  // namespace game
