#include "game/gameplay/states/cards/PlayOtherPlayerDiscardedCardState.h"

#include <utility>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IDiplomatCardSelectionController.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"

namespace game {

IDiplomatCardSelectionController& PlayOtherPlayerDiscardedCardState::window() const {
  return viewControllersManager().Get<IDiplomatCardSelectionController>();
}

void PlayOtherPlayerDiscardedCardState::onEnter() {
  listenToHand();
  listen(window().OnCardToCopySelected, [this](Entity) {
    refreshMainButtons();
    return true;
  });
  listen(window().OnCardToCopyDoubleClick, [this](Entity) {
    OnConfirmButtonClicked();
    return true;
  });
  viewControllersManager().SwitchSelectableController().SelectWindow();
  RefreshState();
}

void PlayOtherPlayerDiscardedCardState::onExit() {
  window().RequestClosing();
}

bool PlayOtherPlayerDiscardedCardState::RefreshState() {
  refreshVisibleViews();
  const int32_t player = gameModel().GetCurrentPlayerId();
  if (isExpected<PlayOtherPlayerDiscardedCardE>()) makeMove(PlayOtherPlayerDiscardedCardA(), player);
  // If there is no card to copy, the window opens nevertheless and says so.
  if (!isExpected<SelectCardFromListE, PlayOtherPlayerDiscardedCardE>()) return false;
  window().RequestOpening();
  // If the window already shows the cards of this decision, keep the one that the player has selected.
  const Entity expected = gameModel().GetExpected(player);
  if (std::exchange(shownExpected, expected) == expected) return true;
  std::vector<Entity> cards;
  bool hasBank = false;
  for (const auto& [card] : gameModel().GetBetterList<SelectCardFromListE>(expected)) {
    if (gameModel().HasComponent<CardInBank>(card)) {
      hasBank = true;
    } else if (gameModel().HasComponent<PlayerID>(card)) {
      cards.push_back(card);
    }
  }
  window().FillCardSlots(cards, hasBank);
  confirmTooltipText = Translate("LKey_Diplomat Select Card",
                                 {LocalizationHelper::GetLocalizedPersonalityName(PersonalityType::Diplomat)});
  return true;
}

ButtonInteractableResult PlayOtherPlayerDiscardedCardState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(isExpected<SelectCardFromListE>() && window().CurrentSelectedCardEntity());
}

ConfirmButtonType PlayOtherPlayerDiscardedCardState::WhatIconTypeShouldConfirmButtonShow() {
  if (isExpected<SelectActionE, SelectPersonalityE>()) return PlayedCardState::WhatIconTypeShouldConfirmButtonShow();
  return window().CurrentSelectedCardEntity() ? ConfirmButtonType::Card : ConfirmButtonType::SelectCard;
}

ViewController* PlayOtherPlayerDiscardedCardState::WhichViewControllerShouldBeActiveNow() {
  const bool isChoosing = isExpected<PlayOtherPlayerDiscardedCardE, SelectCardFromListE>();
  return isChoosing ? viewControllersManager().Find<IDiplomatCardSelectionController>() : nullptr;
}

void PlayOtherPlayerDiscardedCardState::OnConfirmButtonClicked() {
  const Entity card = window().CurrentSelectedCardEntity();
  if (!card || !isExpected<SelectCardFromListE>()) return;
  const int32_t player = gameModel().GetCurrentPlayerId();
  if (makeMove(SelectCardFromListA{card}, player) != ActionStatus::OK) return;
  window().RequestClosing();
  chooseWhatFor();
}

}  // namespace game
