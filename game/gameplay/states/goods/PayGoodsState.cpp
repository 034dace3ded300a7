#include "game/gameplay/states/goods/PayGoodsState.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/LastRound.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/windows/IGoodSelectionViewController.h"
#include "game/gameplay/states/goods/GoodsPayment.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"

namespace game {

namespace {

/// Personalities that buy cards. When the player pays for a card, the window's title names the personality that he has
/// played. At the fish market, it names the fish market.
constexpr PersonalityType Buyers[] = {PersonalityType::Senator, PersonalityType::Praetor, PersonalityType::Consul,
                                      PersonalityType::Proconsul};

GoodsPayment paymentOf(const ReadableGame& model, int32_t player) {
  return {model.GetSystem<TimelineSystem>().GetExpectedBufferElementsOfType<PayGoodsE>(player),
          GoodsOfPlayer(model, player)};
}

std::string titleFor(const ReadableGame& model, int32_t player) {
  const auto personality = model.GetSystem<PersonalitiesSystem>().GetLastSelectedPersonality();
  std::string buyer;
  if (model.HasComponent<FishMarketSourceTag>(model.GetLastDoneMoveEntity(player))) {
    buyer = Translate("LKey_Module_FishMarket");
  } else if (std::ranges::find(Buyers, personality) != std::end(Buyers)) {
    buyer = LocalizationHelper::GetLocalizedPersonalityName(personality);
  }
  return buyer.empty() ? buyer : WithHeadline(buyer, Translate("LKey_CardPurchase"));
}

}  // namespace

void PayGoodsState::onEnter() {
  listen(window().OnAllGoodsSelected, [this](const GoodsArray& goods) { onSelectionChanged(goods, true); });
  listen(window().OnSelectedGoodsChanged, [this](const GoodsArray& goods) { onSelectionChanged(goods, false); });
  RefreshState();
}

void PayGoodsState::onExit() {
  showLastRound();
  if (shownExpected) window().RequestClosing();
  refreshVisibleViews();
}

IGoodSelectionViewController& PayGoodsState::window() const {
  return viewControllersManager().Get<IGoodSelectionViewController>();
}

ViewController* PayGoodsState::WhichViewControllerShouldBeActiveNow() {
  return shownExpected ? viewControllersManager().Find<IGoodSelectionViewController>() : nullptr;
}

bool PayGoodsState::RefreshState() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const Entity expected = gameModel().GetExpected(player);
  const auto payment = paymentOf(gameModel(), player);
  if (!gameModel().HasComponent<PayGoodsE>(expected) || !payment.NeedsChoice()) {
    pay(payment.LeftForAnyGoods(), true);
    return true;
  }
  // If the window is already open for this payment, keep it as it is, with the player's selection.
  if (std::exchange(shownExpected, expected) != expected) openWindow(payment.LeftForAnyGoods(), payment.AnyGoods());
  return true;
}

void PayGoodsState::openWindow(const GoodsArray& available, int32_t count) {
  selected.reset();
  GoodSelection selection;
  selection.Title = titleFor(gameModel(), gameModel().GetCurrentPlayerId());
  selection.Information = Translate("LKey_AnyGoodPaymentInfo");
  selection.ExpectedCount = count;
  std::ranges::transform(available, selection.Offer.begin(),
                         [count](int64_t held) { return std::min<int64_t>(held, count); });
  window().RequestOpening();
  window().SetupSelectionWindow(selection);
  viewControllersManager().SwitchSelectableController().SelectWindow();
  // What the player pays for is his already.
  refreshVisibleViews();
  showStorehouse({});
}

void PayGoodsState::onSelectionChanged(const GoodsArray& goods, bool isComplete) {
  selected = isComplete ? std::optional(goods) : std::nullopt;
  showStorehouse(goods);
  refreshConfirmButtonIconType();
  refreshBackAndConfirmButtonsInteractability();
}

/// Shows in the storehouse which goods will be paid, and how many the player still has to select.
void PayGoodsState::showStorehouse(const GoodsArray& chosen) {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const auto payment = paymentOf(gameModel(), player);
  auto slots = GetStorehouseGoodViewList(chosen, payment.PlayerGoods, payment.Payments);
  int64_t missing = payment.AnyGoods();
  for (const int64_t count : chosen) missing -= count;
  slots.insert(slots.end(), static_cast<size_t>(std::max<int64_t>(missing, 0)),
               {GoodType::ANY, StorehouseSlotViewType::NO_SPACE});
  viewControllersManager().CurrentPlayerPanelController().RefreshStorehouse(slots, player, TransactionType::NORMAL);
}

void PayGoodsState::OnConfirmButtonClicked() {
  if (selected) pay(selected, false);
}

/// Makes all payments in goods and coins that the rules now ask for, one after the other.
void PayGoodsState::pay(const std::optional<GoodsArray>& anyGoods, bool automatic) {
  const int32_t player = gameModel().GetCurrentPlayerId();
  auto selection = anyGoods;
  GoodsArray held = paymentOf(gameModel(), player).PlayerGoods;
  auto status = ActionStatus::OK;
  while (status == ActionStatus::OK) {
    const Entity expected = gameModel().GetExpected(player);
    if (gameModel().HasComponent<PayCoinsE>(expected)) {
      status = makeMove(PayCoinsA(), player, {.Automatic = automatic});
    } else if (gameModel().HasComponent<PayGoodsE>(expected)) {
      const auto answer = GetPayGoodsAListForExpected(selection, held, gameModel().GetBetterList<PayGoodsE>(expected));
      status = makeMove(answer, player, {.Automatic = automatic});
    } else {
      break;
    }
  }
  if (status == ActionStatus::OK) decideNextState();
}

/// Tells the player that the last round begins, if he has bought the last card of the bank.
void PayGoodsState::showLastRound() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  if (helper().ReplayRequesterId == -1 &&
      CheckIfLastTurnTiggeredByThisAction(gameModel(), EndGameReason::Cards, player)) {
    TellOfLastRound(gameModel());
  }
}

}  // namespace game
