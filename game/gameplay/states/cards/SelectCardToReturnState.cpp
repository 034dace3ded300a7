#include "game/gameplay/states/cards/SelectCardToReturnState.h"

#include <utility>

#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/ISelectCardToReturnWindow.h"
#include "game/rules/model/Expected.h"

namespace game {

ISelectCardToReturnWindow& SelectCardToReturnState::window() const {
  return viewControllersManager().Get<ISelectCardToReturnWindow>();
}

void SelectCardToReturnState::onEnter() {
  listen(window().OnSelectedCardChanged, [this](Entity) { refreshBackAndConfirmButtonsInteractability(); });
  viewControllersManager().SwitchSelectableController().SelectWindow();
  RefreshState();
}

void SelectCardToReturnState::onExit() {
  window().ResetSelection();
  window().RequestClosing();
}

bool SelectCardToReturnState::RefreshState() {
  player = gameModel().GetCurrentPlayerId();
  const Entity expected = gameModel().GetExpected(player);
  std::vector<Entity> cards;
  for (const auto& [card] : gameModel().GetBetterList<SelectCardToReturnE>(expected)) cards.push_back(card);
  // If the window is already open for this decision, keep the card that the player has selected.
  if (cards.empty() || std::exchange(shownExpected, expected) == expected) return true;
  window().Setup(cards);
  window().RequestOpening();
  return true;
}

ViewController* SelectCardToReturnState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<ISelectCardToReturnWindow>();
}

ButtonInteractableResult SelectCardToReturnState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(static_cast<bool>(window().CurrentSelectedCard()));
}

void SelectCardToReturnState::OnConfirmButtonClicked() {
  const Entity card = window().CurrentSelectedCard();
  if (!card) return;
  if (makeMove(SelectCardToReturnA{card}, player) == ActionStatus::OK) {
    viewControllersManager().PlayersCardsPanel().SetupCardsForPlayer(player);
  }
  decideNextState();
}

}  // namespace game
