/*
 * Connects the row of counters with the game: it reads the model and shows tokens, coins, messages
 * and which counters can be used, and it reports the player's choice as a spot and a counter.
 * Refresh determines the player and builds the row once the game has a path, so it has to run
 * before the other updates have an effect. The choice is not stored here but read from the
 * counters whenever it is needed. A chosen move is only previewed in the view; the model stays as
 * it is.
 */
#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"

#include <algorithm>

#include "game/gameplay/controller/FishMarketVisit.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/SmallScreen.h"

namespace game {

namespace {

/// The alpha of a token at the spot that it would leave.
constexpr float FadedAlpha = 0.4f;

// Returns an empty list if the game has no system for forum tiles.
std::vector<ForumTileType> tilesOf(const ReadableGame& model, int32_t player) {
  std::vector<ForumTileType> types;
  const auto* tiles = model.ForumTilesSystem();
  if (!tiles) return types;
  for (const ForumTile& tile : tiles->GetForumTilesOwnedByPlayer(player)) types.push_back(tile.ForumTileType);
  return types;
}

}  // namespace

void FishMarketWindow::Open(bool animating) {
  // Confirm may open the window before the visit begins, while the banner of the new turn is visible.
  if (!row) Refresh();
  IFishMarketWindow::Open(animating);
}

void FishMarketWindow::Refresh() {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  player = helper.GetLastLocalAndHumanOrReplayRequester();
  const FishMarketVisit visit(model, player);
  // Without a path there is nothing to build, so the row stays null, and a later call tries again.
  if (!visit.Path()) return;
  if (!row) build(*visit.Path());

  // One counter per spot is what tells the coastal path from the other one.
  const bool isCoastal = visit.Path()->CountersPerSpot == 1;
  Header->SetText(Translate(isCoastal ? "LKey_Module_Caostal" : "LKey_Module_Mountainside"));
  Messages->RefreshUpperMessage(isCoastal, visit.Market().HasPlayerTokenOnFishMarket(player),
                                IsOnSmallScreen(GetNode()));
  RefreshLowerMessages(selected() ? FishMarketMessageType::CounterChoosen : FishMarketMessageType::ChooseCounter);
  RefreshCrests();
  refreshCounters(visit);
  RefreshCoinsOnSlots(false);
  // If the window is not open yet, OnViewOpened does this later.
  if (State() == ViewState::OPENED) SelectDefaultSelectable();
}

void FishMarketWindow::FitRow(const glm::vec2& room) {
  // Remembered because the row may not exist yet; build then fits it into this room. The height
  // can be reserved before, as it doesn't depend on the row.
  rowRoom = room;
  look::SetSize(*RowPlace, -1, FishMarketRow::HeightIn(room));
  if (row) row->FitInto(room);
}

void FishMarketWindow::build(const FishMarketPath& path) {
  row = AddFishMarketRow(*RowPlace, path);
  // A height of 0 means that FitRow has not been called yet, which will then fit the row itself.
  if (rowRoom.y > 0) row->FitInto(rowRoom);
  for (const auto& slot : row->Slots) {
    for (const auto& counter : slot->Counters) {
      // The new value is ignored, since changing the choice switches one counter off and another
      // on. The handler asks for the current choice instead.
      Listen(counter->Changed, [this](bool) { onChoiceChanged(); });
    }
  }
}

void FishMarketWindow::refreshCounters(const FishMarketVisit& visit) {
  const auto tiles = tilesOf(GameOf(*this), player);
  for (const auto& slot : row->Slots) {
    for (const auto& counter : slot->Counters) {
      const auto [spot, index] = counter->Place();
      // Judge gives CounterChoosen for a counter that can be taken; with any other result the
      // counter is not available.
      counter->SetAvailable(visit.Judge(spot, index) == FishMarketMessageType::CounterChoosen);
      counter->ShowTiles(*visit.Path(), tiles);
    }
  }
}

FishMarketCounterView* FishMarketWindow::selected() const {
  if (!row) return nullptr;
  for (const auto& slot : row->Slots) {
    if (auto* counter = slot->SelectedCounterView()) return counter;
  }
  return nullptr;
}

int32_t FishMarketWindow::GetSelectedPathIndex() const {
  const auto* counter = selected();
  // FishMarketWatch relies on -1 for no choice, to know when it may update the window.
  return counter ? counter->Place().Spot : -1;
}

int32_t FishMarketWindow::GetSelectedActionIndex() const {
  const auto* counter = selected();
  return counter ? counter->Place().Counter : -1;
}

UnconfirmedChoice FishMarketWindow::GetChoice() const {
  // Spot first, then counter, such as {3, 0}; ChooseAgain compares in the same order. Without a
  // choice it is {-1, -1}, which equals no counter's place, so choosing it again changes nothing.
  return {.Numbers = {GetSelectedPathIndex(), GetSelectedActionIndex()}};
}

void FishMarketWindow::ChooseAgain(const UnconfirmedChoice& choice) {
  // The choice may come before the visit begins, while the banner of the turn is visible.
  if (!row) Refresh();
  // Refresh builds no row while the game has no path.
  if (!row) return;
  for (const auto& slot : row->Slots) {
    for (const auto& counter : slot->Counters) {
      const auto [spot, index] = counter->Place();
      if (choice.Numbers == std::vector{spot, index}) counter->SetOn(true);
    }
  }
}

bool FishMarketWindow::IsAnySlotInteractable() const {
  return row && std::ranges::any_of(row->Slots, [](const auto& slot) { return slot->IsInteractable(); });
}

void FishMarketWindow::DeselectAllSlots() {
  if (!row) return;
  for (const auto& slot : row->Slots) slot->Deselect();
}

/// Called for each counter that is switched on or off. When the old counter is switched off, `selected` already returns
/// the new one.
void FishMarketWindow::onChoiceChanged() {
  OnSelectedSlotChanged();
  RefreshLowerMessages(selected() ? FishMarketMessageType::CounterChoosen : FishMarketMessageType::ChooseCounter);
}

void FishMarketWindow::RefreshLowerMessages(FishMarketMessageType type) {
  const auto* counter = selected();
  // A reason for refusal needs no description, so it can be shown without a chosen counter.
  if (!counter) return Messages->RefreshLowerMessages(type, "");
  const auto& model = GameOf(*this);
  // Phones show the short description. What forum tiles do at the counter is then only in its tooltip.
  Messages->RefreshLowerMessages(type, IsOnSmallScreen(GetNode())
                                           ? CounterTexts::ShortDescription(*FishMarketVisit(model, player).Path(),
                                                                            counter->Place(), tilesOf(model, player))
                                           : counter->Description());
}

void FishMarketWindow::RefreshPositions(int32_t startIndex) {
  if (row) row->BeginAt(startIndex);
}

engine::Ticket FishMarketWindow::AnimatePositions(int32_t startIndex) {
  // Without a row or in an inactive window, nothing fades and the slots keep their order.
  return row && GetNode().IsActive() ? row->FadeTo(startIndex) : engine::Ticket();
}

void FishMarketWindow::RefreshCrests() {
  const auto& model = GameOf(*this);
  if (!row) return;
  const auto& market = model.GetSystem<FishMarketSystem>();
  std::vector<std::vector<int32_t>> players(row->Slots.size());
  std::vector<int32_t> waiting;
  for (const int32_t id : model.GetSystem<PlayersSystem>().GetPlayersIdsInOrder()) {
    // A token that is not on the market has a negative index. If four players are at -1, 3, 3 and
    // 0, the first one waits, spot 3 gets two tokens and spot 0 one.
    const int32_t spot = market.GetIndexOfPlayerToken(id);
    (spot < 0 ? waiting : players[static_cast<size_t>(spot)]).push_back(id);
  }
  row->StartingSpace->Refresh(waiting, player);
  // Spots without tokens are refreshed too, so that tokens that have left them disappear.
  for (size_t spot = 0; spot < players.size(); ++spot) row->Slots[spot]->Crests->Refresh(players[spot], player);
}

// Previews the chosen move: the player's token fades at its present spot and appears also at the
// chosen one. RefreshCrests comes first to remove the preview of an earlier choice. Without a
// choice, only this happens.
void FishMarketWindow::AnimateSelectedCrest() {
  RefreshCrests();
  const int32_t target = GetSelectedPathIndex();
  const auto& model = GameOf(*this);
  if (target < 0) return;
  const auto& market = model.GetSystem<FishMarketSystem>();
  const int32_t source = market.GetIndexOfPlayerToken(player);
  // Another counter at the token's own spot moves nothing, so a second token would be wrong.
  if (source == target) return;
  if (auto* left = crestsAt(source).CrestOf(player)) left->SetAlpha(FadedAlpha, true);
  // This is a copy, so adding the player changes only what is shown, not the model.
  auto players = market.GetFishMarketSpots()[static_cast<size_t>(target)].GetPlayersList();
  players.push_back(player);
  crestsAt(target).Refresh(players, player);

  crestsAt(target).CrestOf(player)->StartScaleAnimation();
}

FishMarketCrestContainer& FishMarketWindow::crestsAt(int32_t spot) const {
  return spot < 0 ? *row->StartingSpace : *row->Slots[static_cast<size_t>(spot)]->Crests;
}

void FishMarketWindow::RefreshCoinsOnSlots(bool canMakeAction) {
  const auto& model = GameOf(*this);
  if (!row) return;
  const FishMarketVisit visit(model, player);
  const auto& market = visit.Market();
  const bool isOnTheWay = canMakeAction && !visit.MustChooseCounter();
  // The spots come from the player's token and the chosen spot, so the counter must be chosen
  // before this is called with true.
  const auto passed = isOnTheWay ? market.SpotsBetween(market.GetIndexOfPlayerToken(player), GetSelectedPathIndex())
                                 : std::vector<int32_t>();
  for (int32_t spot = 0; spot < static_cast<int32_t>(row->Slots.size()); ++spot) {
    auto& slot = *row->Slots[static_cast<size_t>(spot)];
    slot.ShowCoins(market.GetCoinsBonusOfTargetIndex(spot));
    // Set for each slot, which also clears the marks of an earlier choice.
    slot.SetPassed(std::ranges::find(passed, spot) != passed.end());
  }
}

/// Selects a counter for keyboard and gamepad, which is only possible in an open window.
void FishMarketWindow::OnViewOpened() {
  IFishMarketWindow::OnViewOpened();
  SelectDefaultSelectable();
}

/// Selects, for keyboard and gamepad, the next counter after the player's token that he can use. If there is none,
/// selects the first one of the path.
void FishMarketWindow::SelectDefaultSelectable() {
  if (!row) return;
  // A copy, because the row needs its own slots in the order of the path.
  auto slots = row->Slots;
  const int32_t token = GameOf(*this).GetSystem<FishMarketSystem>().GetIndexOfPlayerToken(player);
  // Starts behind the token and ends with its own spot: a token at 3 gives 4, 5 and so on, then 0
  // to 3. With -1, for a token that is not on the market, the order stays as it is.
  std::ranges::rotate(slots, slots.begin() + token + 1);
  const engine::Node* first = &row->Slots.front()->Counters.front()->GetNode();
  for (const auto& slot : slots) {
    const auto found = std::ranges::find_if(slot->Counters, &FishMarketCounterView::IsAvailable);
    if (found == slot->Counters.end()) continue;
    first = &(*found)->GetNode();
    break;
  }
  first->Find<SelectableComponent>()->Enter(NavigationDirection::RIGHT);
}

}  // namespace game
