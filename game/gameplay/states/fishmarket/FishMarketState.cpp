/*
 * Guides the local player through a visit to the fish market, from the selection of a spot and
 * counter to the moves that carry it out. Entering either skips a visit without means or starts
 * it, at once or after the turn window has closed. readChoice copies the window's selection into
 * spot, counter and judgement; the buttons, the storehouse preview and the Confirm handler work
 * from these fields, so it must run before them. The counter follows the token's move directly or
 * waits in the parent controller until RefreshState finds it due.
 */
#include "game/gameplay/states/fishmarket/FishMarketState.h"

#include <algorithm>
#include <utility>

#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/states/goods/SelectGoodFromListToPayState.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"

namespace game {

namespace {

bool ownsOneOf(const ReadableGame& model, int32_t player, const auto& types) {
  const auto* tiles = model.ForumTilesSystem();
  return tiles && std::ranges::any_of(types, [&](ForumTileType type) { return tiles->HasPlayerTile(player, type); });
}

/// Marks up to `quantity` slots with this good as leaving. Returns how many goods were missing.
int32_t discard(std::vector<StorehouseGoodStatus>& slots, GoodType good, int32_t quantity) {
  // Slots of another type than NORMAL are passed over, so repeated calls on one list never mark a
  // slot twice. With two matching slots and a quantity of 3, both are marked and 1 is returned.
  for (auto& slot : slots) {
    if (quantity == 0) break;
    if (slot.GoodType != good || slot.Type != StorehouseSlotViewType::NORMAL) continue;
    slot.Type = StorehouseSlotViewType::TO_DISCARD;
    --quantity;
  }
  return quantity;
}

}  // namespace

IFishMarketWindow& FishMarketState::window() const {
  return viewControllersManager().Get<IFishMarketWindow>();
}

ViewController* FishMarketState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<IFishMarketWindow>();
}

void FishMarketState::onEnter() {
  auto& windows = viewControllersManager();
  player = helper().GetLocalPlayerId();
  visit.emplace(gameModel(), player);
  windows.SwitchSelectableController().SelectWindow();
  windows.HintController().Close();
  listen(windows.YourTurnWindow().OnWindowClosed, [this] { beginVisit(); });
  listen(window().OnSelectedSlotChanged, [this] { onSelectionChanged(); });
  listen(windows.ForumPanelViewController().OnTilesPanelDeactivated, [this] { showUsefulTiles(); });

  const bool canSkip = gameModel().CanCurrentExpectedBeSkipped(player);
  // A skippable turn with no move made and no means for one ends here, before the turn window or
  // the market opens.
  if (canSkip && !visit->HasMovedThisTurn() && !visit->HasMeans()) return endVisit(true);
  windows.PlayersCardsPanel().SetupCardsForPlayer(player);
  window().DeselectAllSlots();
  // If the turn window opens, the listener above begins the visit when it closes. Otherwise no
  // closing will follow, so the visit must begin here.
  if (!windows.YourTurnWindow().Open(helper().GetLastLocalAndHuman())) beginVisit();
}

void FishMarketState::onExit() {
  // The market window may never have opened, for example after an automatic skip in onEnter.
  if (window().State() == ViewState::OPENED) window().RequestClosing();
  viewControllersManager().ForumPanelViewController().SetParticlesVisible(false);
  refreshVisibleViews();
}

void FishMarketState::beginVisit() {
  refreshVisibleViews();
  RefreshState();
}

bool FishMarketState::RefreshState() {
  readChoice();
  auto& remembered = parent().LastSelectedFishMarketActionIndex;
  // The value -1 means that no counter is stored. If counter 1 was stored because the move had to
  // be paid for first, it is submitted here once the rules ask for it. The exchange resets the
  // field to -1 at the same time, so a later choice can't reuse it.
  if (visit->MustChooseCounter() && remembered != -1) {
    chooseCounter(std::exchange(remembered, -1));
    decideNextState();
    return true;
  }
  window().Refresh();
  if (window().State() != ViewState::OPENED) window().RequestOpening();
  showInStorehouse();
  showUsefulTiles();
  window().RefreshPositions(visit->FirstSpotOfTurn());
  return true;
}

void FishMarketState::readChoice() {
  spot = window().GetSelectedPathIndex();
  counter = window().GetSelectedActionIndex();
  // Without a spot there is nothing to judge. ChooseCounter differs from CounterChoosen, so
  // isAllowed() implies a selected spot, and the previews behind it can look up the path without
  // checking for -1.
  judgement = spot == -1 ? FishMarketMessageType::ChooseCounter : visit->Judge(spot, counter);
}

void FishMarketState::onSelectionChanged() {
  readChoice();
  if (spot != -1) {
    const auto type = visit->Path()->GetFishmarketActionTypeForPathIndex(spot, counter);
    const auto tiles = FishMarketSystem::GetCitizenForumTilesThatReactWithFishMarketActionType(type);
    if (ownsOneOf(gameModel(), player, tiles)) {
      viewControllersManager().ForumPanelViewController().PlayConfirmParticles();
    }
  }
  refreshBackAndConfirmButtonsInteractability();
  refreshConfirmButtonIconType();
  if (isAllowed()) {
    window().AnimateSelectedCrest();
  } else {
    window().RefreshCrests();
  }
  window().RefreshCoinsOnSlots(isAllowed());
  showInStorehouse();
}

/// Whether the Confirm button ends the visit. It does if the player has already moved in this turn and has selected no
/// spot. Otherwise only the Skip button ends the visit, so that the player doesn't leave by accident.
bool FishMarketState::confirmEndsVisit() const {
  return spot == -1 && visit->HasMovedThisTurn() && gameModel().CanCurrentExpectedBeSkipped(player);
}

ButtonInteractableResult FishMarketState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(isAllowed() || confirmEndsVisit());
}

ButtonInteractableResult FishMarketState::ShouldSkipButtonBeVisible() {
  // Once the player has moved and no slot can be selected, Skip disappears. With no spot selected,
  // Confirm then ends the visit instead.
  return ToButtonResult((window().IsAnySlotInteractable() || !visit->HasMovedThisTurn()) &&
                        gameModel().CanCurrentExpectedBeSkipped(player));
}

ConfirmButtonType FishMarketState::WhatIconTypeShouldConfirmButtonShow() {
  using enum ConfirmButtonType;
  if (spot != -1) return isAllowed() ? SellGoods : FishMarketConfirmAction;
  return confirmEndsVisit() ? FishMarketEndAction : FishMarketChooseAction;
}

void FishMarketState::OnConfirmButtonClicked() {
  if (isAllowed()) {
    visitChosenCounter();
  } else if (confirmEndsVisit()) {
    endVisit(false);
  } else {
    // Neither case applies, so the window shows the judgement that readChoice stored as its
    // message.
    window().RefreshLowerMessages(judgement);
  }
}

/// Moves the player's token to the selected spot, and then chooses the selected counter there. If the player first has
/// to pay coins for the move, the controller stores the counter until the rules ask for it.
void FishMarketState::visitChosenCounter() {
  const int32_t chosen = counter;
  // This must be worked out before the move, because afterwards the player's token is on the
  // market and the test would fail.
  const bool isFirstPlace = !visit->Market().HasPlayerTokenOnFishMarket(player) && spot != 0 && givesAtOnce(chosen);
  if (visit->MayMove() && makeMove(MoveTokenOnFishMarketA{spot, 0}, player) != ActionStatus::OK) {
    return decideNextState();
  }
  if (visit->MustChooseCounter()) {
    chooseCounter(chosen);
  } else {
    parent().LastSelectedFishMarketActionIndex = chosen;
  }
  if (isFirstPlace) {
    startRoutine(showFirstPlace());
  } else {
    decideNextState();
  }
}

/// Whether the counter only gives goods or coins, so that no other window opens after it.
bool FishMarketState::givesAtOnce(int32_t chosen) const {
  const auto type = visit->Path()->GetFishmarketActionTypeForPathIndex(spot, chosen);
  return type == FishMarketActionType::TakeGood || type == FishMarketActionType::TakeCoins;
}

/// Shows the path from the spot on which the player has placed his token for the first time.
engine::Routine FishMarketState::showFirstPlace() {
  // The state stays active while the path is shown; the next state is decided after the awaited
  // animation.
  auto shown = window().AnimatePositions(visit->FirstSpotOfTurn()).Settled();
  co_await shown;
  decideNextState();
}

void FishMarketState::chooseCounter(int32_t chosen) {
  makeMove(SelectFishMarketActionA{chosen}, player, UndoneWithPrevious);
  window().DeselectAllSlots();
}

/// Skips the rest of the visit: another move, or the second counter of a spot.
void FishMarketState::endVisit(bool automatically) {
  if (visit->MustChooseCounter()) {
    makeMove(SelectFishMarketActionA{}, player, {.Skipped = true, .Automatic = automatically});
  } else {
    makeMove(MoveTokenOnFishMarketA{}, player, {.Skipped = true, .Automatic = automatically});
  }
  decideNextState();
}

void FishMarketState::showInStorehouse() {
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  // A choice that isn't allowed has no result to preview, so the panel goes back to its plain
  // view.
  if (!isAllowed()) return panel.Refresh();
  panel.RefreshStorehouse(goodsOfChoice(), player, TransactionType::FISH_MARKET_BUY);
  panel.SetAdditionalCoins(coinsOfChoice());
}

int32_t FishMarketState::coinsOfChoice() const {
  // The result is the net change and may be negative: a counter bonus of 2 and a spot bonus of 1,
  // with 4 coins for the way, give -1.
  return visit->Path()->GetBonusCoinsForPathIndex(spot, counter) + visit->Market().GetCoinsBonusOfTargetIndex(spot) -
         visit->CoinsForWayTo(spot);
}

std::vector<StorehouseGoodStatus> FishMarketState::goodsOfChoice() const {
  const auto& path = *visit->Path();
  auto slots = viewControllersManager().CurrentPlayerPanelController().GetStorageGoodList(
      player, gameModel().GetStorehouseEntityWithPlayerID(player));
  const auto cost = path.GetCostOfAction(spot, counter);
  // The inner call marks the good that the counter costs, and the outer call covers what is
  // missing with salt. For a cost of 3 with 2 such goods in store, the inner call returns 1 and
  // one salt slot is marked.
  discard(slots, GoodType::SALT, discard(slots, cost.GoodType, cost.Quantity));

  const bool isChosenLater = !path.GetBonusGoodsToSelectFromForPathIndex(spot, counter).empty();
  // A bonus that the player picks later appears as ANY, since its kind isn't known yet.
  const GoodType bonus = isChosenLater ? GoodType::ANY : path.GetBonusGoodForPathIndex(spot, counter);
  if (bonus != GoodType::NONE) slots.push_back({bonus, StorehouseSlotViewType::ADDITIONAL});

  const auto offered = path.GetSelectGoodCostForPathIndex(spot, counter);
  if (offered.empty()) return slots;
  const GoodType paid = SelectGoodFromListToPayState::GetAutomaticGoodToPay(gameModel(), offered, player);
  // NONE means that no good is settled in advance, so a placeholder of kind ANY stands for the
  // payment. Otherwise one slot of the settled good is marked, in addition to those already marked
  // for the cost.
  if (paid == GoodType::NONE) {
    slots.push_back({GoodType::ANY, StorehouseSlotViewType::TO_DISCARD});
  } else {
    discard(slots, paid, 1);
  }
  return slots;
}

void FishMarketState::showUsefulTiles() {
  const bool areUseful =
      visit->MayMove() &&
      ownsOneOf(gameModel(), player, FishMarketSystem::GetAllCitizienForumTileTypesThatReactWithFishMarket());
  viewControllersManager().ForumPanelViewController().SetParticlesVisible(areUseful);
}

}  // namespace game
