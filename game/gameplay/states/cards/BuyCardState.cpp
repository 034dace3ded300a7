#include "game/gameplay/states/cards/BuyCardState.h"

#include "game/gameplay/controller/CardPayment.h"
#include "game/gameplay/controller/LastRound.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/ITopLeftPanelController.h"
#include "game/gameplay/controller/windows/ICardBankController.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/ForumModifiers.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

CardBankVisitType visitOf(const BuyCardsFromBankE& purchase, PersonalityType source) {
  if (Includes(purchase.CardCost, CardCostType::COST_IN_BANK)) {
    return purchase.CardsCount > 1 ? CardBankVisitType::Senator : CardBankVisitType::Praetor;
  }
  const bool isInTeam = source == PersonalityType::Praetor || source == PersonalityType::Proconsul;
  return isInTeam ? CardBankVisitType::Proconsul : CardBankVisitType::Consul;
}

}  // namespace

ICardBankController& BuyCardState::bank() const {
  return viewControllersManager().Get<ICardBankController>();
}

std::optional<BuyCardsFromBankE> BuyCardState::purchase() const {
  const Entity expected = gameModel().GetExpected(player);
  if (!gameModel().HasComponent<BuyCardsFromBankE>(expected)) return {};
  return gameModel().GetComponentData<BuyCardsFromBankE>(expected);
}

bool BuyCardState::isFromFishMarket() const {
  return gameModel().HasComponent<FishMarketSourceTag>(gameModel().GetExpected(player));
}

bool BuyCardState::isPlaceFree() const {
  const auto expected = purchase();
  return expected && !Includes(expected->CardCost, CardCostType::COST_IN_BANK);
}

void BuyCardState::onEnter() {
  player = gameModel().GetCurrentPlayerId();
  setupHand();
  viewControllersManager().Get<ITopLeftPanelController>().ShowPersonalPoints();
  viewControllersManager().SwitchSelectableController().SelectWindow();
  listen(bank().OnCardSlotClicked, [this](const std::vector<Entity>& cards, const auto&) {
    refreshMainButtons();
    previewPayment(cards);
  });
  listen(bank().OnStartedClosing, [this](ViewController&) { previewPayment({}); });
  listen(bank().OnStartedOpening, [this](ViewController&) { previewPayment(bank().GetSelectedCards()); });
  RefreshState();
  bank().RequestOpening();
}

void BuyCardState::onExit() {
  viewControllersManager().Get<ITopLeftPanelController>().BackToLastViewIfNeeded();
  bank().ResetSelectionStatus();
  bank().SetVisitType(CardBankVisitType::Browsing);
  bank().RequestClosing();
  setupHand();
  viewControllersManager().SwitchSelectableController().SelectCards();
}

void BuyCardState::setupHand() const {
  viewControllersManager().PlayersCardsPanel().SetupCardsForPlayer(player);
}

bool BuyCardState::RefreshState() {
  player = gameModel().GetCurrentPlayerId();
  refreshVisibleViews();
  const auto expected = purchase();
  if (!expected) return false;
  const Entity action = gameModel().GetExpected(player);
  if (isFromFishMarket()) {
    bank().SetVisitType(CardBankVisitType::FishMarket);
  } else {
    const Entity source = gameModel().HasComponent<CardSource>(action)
                              ? gameModel().GetComponentData<CardSource>(action).CardEntity
                              : Entity();
    bank().SetVisitType(visitOf(*expected, gameModel().GetSystem<PersonalitiesSystem>().GetFirstPersonality(source)));
  }
  bank().SetEmeritusScipioInFishMarketActive(isFromFishMarket() && isPlaceFree());
  confirmTooltipText = Translate("LKey_BuyCardsSelectedAmountInfo", {std::to_string(expected->CardsCount)});
  bank().Refresh();
  // The refresh of the player's panel has removed the preview.
  if (bank().State() == ViewState::OPENED) previewPayment(bank().GetSelectedCards());
  return true;
}

void BuyCardState::previewPayment(const std::vector<Entity>& cards) const {
  viewControllersManager().CurrentPlayerPanelController().RefreshStorehouse(
      PaymentFor(gameModel(), player, cards).Preview(), player, TransactionType::NORMAL);
}

bool BuyCardState::mayBuySelection() const {
  const auto expected = purchase();
  const auto count = static_cast<int32_t>(bank().GetSelectedCards().size());
  return expected && count > 0 && count <= expected->CardsCount;
}

ButtonInteractableResult BuyCardState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(mayBuySelection());
}

ConfirmButtonType BuyCardState::WhatIconTypeShouldConfirmButtonShow() {
  return mayBuySelection() ? ConfirmButtonType::BuyCard : ConfirmButtonType::SelectCard;
}

ViewController* BuyCardState::WhichViewControllerShouldBeActiveNow() {
  return purchase() ? viewControllersManager().Find<ICardBankController>() : nullptr;
}

void BuyCardState::OnConfirmButtonClicked() {
  if (!mayBuySelection()) return;
  std::vector<BuyCardsFromBankA> bought;
  for (const Entity card : bank().GetSelectedCards()) {
    bought.push_back({gameModel().GetComponentData<CardInBank>(card).Index});
  }
  if (makeMove(bought, player) != ActionStatus::OK) return;
  tellIfGameEnds();
  decideNextState();
}

/// Tells the player that his purchase has begun the last round, if it has. If he still has to pay goods, PayGoodsState
/// tells him after the payment.
void BuyCardState::tellIfGameEnds() const {
  const bool isPaid = gameModel().GetCurrentExpectedComponentType(player) != engine::ComponentTypes::Of<PayGoodsE>();
  if (isPaid && CheckIfLastTurnTiggeredByThisAction(gameModel(), EndGameReason::Cards, player)) {
    TellOfLastRound(gameModel());
  }
}

void BuyCardState::OnSkipButtonClicked() {
  if (!purchase()) return;
  if (makeMove(std::vector<BuyCardsFromBankA>(), player, {.Skipped = true}) == ActionStatus::OK) decideNextState();
}

bool BuyCardState::Undo() {
  return GameplayControllerState::Undo() || (purchase() && !isFromFishMarket() && undoPlayedCard());
}

}  // namespace game
