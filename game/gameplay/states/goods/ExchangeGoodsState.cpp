/*
 * Lets the current player hand over goods by a forum tile and get as many goods of another type in
 * return. RefreshState takes one of three paths: with nothing to exchange it only redraws the
 * storehouse, with few enough goods it exchanges them automatically, and otherwise it opens the
 * selection window, whose events then refresh the buttons and the storehouse. The automatic path
 * and the confirm button meet in exchangeFor, which makes the move and goes on to the next state.
 * The pending decision is read anew through exchange() each time, while shownExpected remembers
 * for which decision the window was set up.
 */
#include "game/gameplay/states/goods/ExchangeGoodsState.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/windows/IGoodSelectionViewController.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Bits.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/SourcesSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

/// Whether the good is brick, food, tool, wine or cloth.
bool isOrdinary(GoodType good) {
  return good != GoodType::NONE && good != GoodType::SALT && good != GoodType::FISH && good != GoodType::ANY;
}

}  // namespace

IGoodSelectionViewController& ExchangeGoodsState::window() const {
  return viewControllersManager().Get<IGoodSelectionViewController>();
}

// Empty if the player's expected action is of another kind, which is why callers test the result
// before they use the offer.
std::optional<ExchangeGoodsE> ExchangeGoodsState::exchange() const {
  const Entity expected = gameModel().GetExpected(playerId);
  if (!gameModel().HasComponent<ExchangeGoodsE>(expected)) return {};
  return gameModel().GetComponentData<ExchangeGoodsE>(expected);
}

ForumTileType ExchangeGoodsState::tile() const {
  return gameModel().GetSystem<SourcesSystem>().GetForumTileSource(gameModel().GetExpected(playerId));
}

void ExchangeGoodsState::onEnter() {
  // This has to come before RefreshState, because each lookup of the decision and the storehouse
  // uses playerId, which starts as -1.
  playerId = gameModel().GetCurrentPlayerId();
  const auto refresh = [this](const GoodsArray&) {
    refreshConfirmButtonIconType();
    refreshBackAndConfirmButtonsInteractability();
    refreshStorehouse();
  };
  listen(window().OnSelectedGoodsChanged, refresh);
  listen(window().OnAllGoodsSelected, refresh);
  RefreshState();
}

void ExchangeGoodsState::onExit() {
  if (shownExpected) window().RequestClosing();
}

bool ExchangeGoodsState::RefreshState() {
  const auto offer = exchange();
  if (!offer) return false;
  const Entity storehouse = gameModel().GetStorehouseEntityWithPlayerID(playerId);
  const auto& storehouses = gameModel().GetSystem<StorehouseSystem>();
  GoodsArray goods = storehouses.GetGoodsAsArray(storehouse);
  for (size_t index = 0; index < goods.size(); ++index) {
    const GoodType good = EnumsLogic::ToGoodType(static_cast<int32_t>(index));
    // Setting a count to 0 takes the good out of both the count below and the window's offer.
    if (!isOrdinary(good) || !Includes(offer->ExchangableType, good)) goods[index] = 0;
  }
  const int32_t count = CountClassicGoods(goods);
  const Entity expected = gameModel().GetExpected(playerId);
  if (count == 0) {
    // The player has nothing to exchange, because fish can't be exchanged. He can only skip.
    refreshStorehouse();
  } else if (offer->ExchangeType == GoodType::SALT && count <= offer->MaxGoodCount) {
    // There is nothing to choose if the tile takes all the goods: with a MaxGoodCount of 3 and two
    // bricks, both bricks become salt at once.
    exchangeFor(*offer, storehouses.GetGoodsAsList(storehouse), true);
  } else {
    // Only a new decision opens the window. A later refresh for the same one leaves the player's
    // selection as it is.
    if (std::exchange(shownExpected, expected) != expected) openChoice(*offer, goods);
    refreshStorehouse();
  }
  return true;
}

void ExchangeGoodsState::openChoice(const ExchangeGoodsE& offer, GoodsArray goods) {
  if (tile() == ForumTileType::TitusValerius) {
    // By this tile, only one good of each type is offered: 3 bricks and 2 wine become 1 brick and
    // 1 wine. The array is a copy, so the caller's counts stay the same.
    for (int64_t& count : goods) count = std::min<int64_t>(count, 1);
  }
  const auto withIcon = [&](std::string_view icon) {
    return fmt::format("{} {}", offer.MaxGoodCount, PictureInText(icon));
  };
  window().RequestOpening();
  GoodSelection selection;
  selection.Title = PictureInText("ic_tilebadge") + " " + LocalizationHelper::GetLocalizedForumTileName(tile());
  selection.Information =
      Translate("LKey_ExchangeGoods", {withIcon("ic_good_any_small"), withIcon("ic_good_salt_small")});
  selection.Offer = goods;
  selection.ExpectedCount = offer.MaxGoodCount;
  window().SetupSelectionWindow(selection);
}

/// Exchanges each of these goods for one good of the type that the forum tile gives.
void ExchangeGoodsState::exchangeFor(const ExchangeGoodsE& offer, const std::vector<GoodTypeWithQuantity>& goods,
                                     bool isAutomatic) {
  std::vector<ExchangeGoodsA> answer;
  for (const auto& good : goods) {
    if (!isOrdinary(good.GoodType) || good.Quantity < 1) continue;
    // Each type gives a pair of entries with equal quantities. For 2 bricks and 1 wine against
    // salt, the answer is 2 bricks out, 2 salt in, 1 wine out, 1 salt in.
    answer.push_back({good, ExchangedGoodDestiny::HandedOverInExchange});
    answer.push_back({{offer.ExchangeType, good.Quantity}, ExchangedGoodDestiny::ReceiveFromExchange});
  }
  // An empty answer is not sent, because that is how OnSkipButtonClicked declines the exchange.
  if (answer.empty() || makeMove(answer, playerId, {.Automatic = isAutomatic}) != ActionStatus::OK) return;
  refreshVisibleViews();
  decideNextState();
}

void ExchangeGoodsState::refreshStorehouse() {
  auto& panel = viewControllersManager().CurrentPlayerPanelController();
  auto slots = panel.GetStorageGoodList(playerId, gameModel().GetStorehouseEntityWithPlayerID(playerId));
  const auto offer = exchange();
  if (offer && window().State() == ViewState::OPENED) {
    for (const auto& [good, quantity] : window().GetSelectedGoodsTypeWithQuantityList()) {
      for (int32_t i = 0; i < quantity; ++i) {
        const auto handedOver = std::ranges::find(slots, StorehouseGoodStatus{good});
        // Mark the slot before push_back, which may move the list's elements and make the iterator
        // invalid.
        if (handedOver != slots.end()) handedOver->Type = StorehouseSlotViewType::TO_DISCARD;
        slots.push_back({offer->ExchangeType, StorehouseSlotViewType::ADDITIONAL});
      }
    }
  }
  panel.RefreshStorehouse(slots, playerId, TransactionType::TILE_EXCHANGE);
}

ButtonInteractableResult ExchangeGoodsState::ShouldConfirmButtonBeInteractable() {
  const auto offer = exchange();
  // The number must match exactly, so a selection that is too small keeps the button disabled.
  return ToButtonResult(offer && CountClassicGoods(window().GetSelectedGoods()) == offer->MaxGoodCount);
}

ConfirmButtonType ExchangeGoodsState::WhatIconTypeShouldConfirmButtonShow() {
  if (!exchange()) return ConfirmButtonType::NoType;
  return ShouldConfirmButtonBeInteractable() == ButtonInteractableResult::TRUE ? ConfirmButtonType::ExchangeForSalt
                                                                               : ConfirmButtonType::SelectGood;
}

ViewController* ExchangeGoodsState::WhichViewControllerShouldBeActiveNow() {
  // shownExpected stays set after the move, so exchange() must also confirm that the decision is
  // still pending.
  return shownExpected && exchange() ? viewControllersManager().Find<IGoodSelectionViewController>() : nullptr;
}

void ExchangeGoodsState::OnConfirmButtonClicked() {
  if (!exchange()) return;
  if (ShouldConfirmButtonBeInteractable() != ButtonInteractableResult::TRUE) return;
  exchangeFor(*exchange(), window().GetSelectedGoodsTypeWithQuantityList(), false);
}

void ExchangeGoodsState::OnSkipButtonClicked() {
  if (!exchange() || makeMove(std::vector<ExchangeGoodsA>(), playerId, {.Skipped = true}) != ActionStatus::OK) return;
  refreshVisibleViews();
  decideNextState();
}

/// Undoes the whole play of the card, back to the choice of a card.
bool ExchangeGoodsState::Undo() {
  const bool isUndone = undoPlayedCard();
  decideNextState();
  return isUndone;
}

}  // namespace game
