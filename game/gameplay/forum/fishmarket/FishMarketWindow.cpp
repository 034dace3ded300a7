#include "game/gameplay/forum/fishmarket/FishMarketWindow.h"

#include <algorithm>

#include "engine/interface/Layout.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/FishMarketVisit.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/UselessCards.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

namespace {

/// The alpha of a token at the spot that it would leave.
constexpr float FadedAlpha = 0.4f;

std::vector<ForumTileType> tilesOf(const ReadableGame& model, int32_t player) {
  std::vector<ForumTileType> types;
  const auto* tiles = model.ForumTilesSystem();
  if (!tiles) return types;
  for (const ForumTile& tile : tiles->GetForumTilesOwnedByPlayer(player)) types.push_back(tile.ForumTileType);
  return types;
}

}  // namespace

void FishMarketWindow::Refresh() {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  player = helper.GetLastLocalAndHumanOrReplayRequester();
  const FishMarketVisit visit(model, player);
  if (!visit.Path()) return;
  if (!place) build(*visit.Path());

  refreshCounters(visit);
  refreshNotice(visit);
  RefreshCrests();
  RefreshCoinsOnSlots(false);
  RefreshLowerMessages(FishMarketMessageType::ChooseCounter);
  if (State() == ViewState::OPENED) SelectDefaultSelectable();
}

/// Shows the message that fits the visit. A player who only looks at the market, or who still has to decide something
/// in another window, sees what the market is for.
void FishMarketWindow::refreshNotice(const FishMarketVisit& visit) {
  const auto* wanted = GetViewControllerThatShouldBeActiveNow();
  const bool isVisiting = (visit.MayMove() || visit.MustChooseCounter()) && (!wanted || wanted == this);
  if (isVisiting && visit.HasMovedThisTurn() && !IsAnySlotInteractable()) {
    messages->ShowEnd();
  } else if (!isVisiting) {
    const auto& storehouses = GameOf(*this).GetSystem<StorehouseSystem>();
    messages->ShowPurpose(
        storehouses.GetGoodCount(storehouses.GetStorehouseEntityWithPlayerID(player), GoodType::FISH) > 0);
  } else {
    messages->ShowRules(visit.Path()->CountersPerSpot == 1, visit.Market().HasPlayerTokenOnFishMarket(player));
    if (const auto card = describePartnersCard(); !card.empty()) messages->ShowPartnersCard(card);
  }
  const bool canLeave = isVisiting && GameOf(*this).CanCurrentExpectedBeSkipped(player);
  place->Leave->GetNode().SetActive(canLeave);
  messages->LeaveFree(canLeave ? engine::Rectangle::Of(place->Leave->GetNode()).Width() + NoticeMargin : 0);
}

/// Describes the partner's card with which this player's turn will continue; empty if there is none.
std::string FishMarketWindow::describePartnersCard() const {
  const auto& model = GameOf(*this);
  if (model.GetSystem<TimelineSystem>().GetExpectedEntitiesOfType<StartTurnAsAPartnerE>(player).empty()) return {};
  const int32_t partner = model.GetSystem<PlayersSystem>().GetPartnersId(player);
  std::vector<std::string> names;
  for (const auto& personality : model.GetBetterList<Personality>(model.GetLastPlayedCard(partner))) {
    names.push_back(LocalizationHelper::GetLocalizedPersonalityName(personality.PersonalityType));
  }
  const std::string name = model.GetComponentData<Name>(model.GetPlayerEntityWithID(partner)).Value.String();
  return FillText(LanguageManager::GetLocalized("LKey_PartnerPlaysACard"), {WithoutTags(name), Enumerate(names)});
}

void FishMarketWindow::build(const FishMarketPath& path) {
  place = AddFishMarketPlace(*Content, path);
  Listen(place->Leave->Clicked, [this] { OnLeaveClicked(); });
  messages = AddFishMarketMessages(*place->Notice);
  for (const auto& slot : place->Slots) {
    for (const auto& counter : slot->Counters) {
      Listen(counter->Changed, [this](bool) { onChoiceChanged(); });
    }
  }
}

void FishMarketWindow::refreshCounters(const FishMarketVisit& visit) {
  const auto tiles = tilesOf(GameOf(*this), player);
  for (const auto& slot : place->Slots) {
    for (const auto& counter : slot->Counters) {
      const auto [spot, index] = counter->Place();
      counter->SetAvailable(visit.Judge(spot, index) == FishMarketMessageType::CounterChoosen);
      counter->ShowTiles(*visit.Path(), tiles);
    }
    const int32_t spot = slot->Counters.front()->Place().Spot;
    slot->ShowWayCost(visit.IsWithinReach(spot) ? visit.CoinsForWayTo(spot) : 0);
  }
}

FishMarketCounterView* FishMarketWindow::selected() const {
  if (!place) return nullptr;
  for (const auto& slot : place->Slots) {
    if (auto* counter = slot->SelectedCounterView()) return counter;
  }
  return nullptr;
}

int32_t FishMarketWindow::GetSelectedPathIndex() const {
  const auto* counter = selected();
  return counter ? counter->Place().Spot : -1;
}

int32_t FishMarketWindow::GetSelectedActionIndex() const {
  const auto* counter = selected();
  return counter ? counter->Place().Counter : -1;
}

bool FishMarketWindow::IsAnySlotInteractable() const {
  return place && std::ranges::any_of(place->Slots, [](const auto& slot) { return slot->IsInteractable(); });
}

void FishMarketWindow::DeselectAllSlots() {
  if (!place) return;
  for (const auto& slot : place->Slots) slot->Deselect();
}

/// Shows the message for the chosen stall, which also tells why a stall can't be used. Called for each stall that is
/// switched on or off. When the old stall is switched off, `selected` already returns the new one.
void FishMarketWindow::onChoiceChanged() {
  const auto* counter = selected();
  const auto& model = GameOf(*this);
  RefreshLowerMessages(counter ? FishMarketVisit(model, player).Judge(counter->Place().Spot, counter->Place().Counter)
                               : FishMarketMessageType::ChooseCounter);
  OnSelectedSlotChanged();
}

void FishMarketWindow::RefreshLowerMessages(FishMarketMessageType type) {
  if (!messages) return;
  const auto* counter = selected();
  if (!counter) return messages->Show(type, "", "");
  const FishMarketVisit visit(GameOf(*this), player);
  const auto* canvas = GetNode().FindAbove<MainCanvasManager>();
  const bool isSmall = canvas && canvas->CurrentScreenSizeType() == ScreenSizeType::Small;
  // Phones show the short description. What forum tiles do at the stall is then only in its tooltip.
  messages->Show(type,
                 isSmall
                     ? CounterTexts::ShortDescription(*visit.Path(), counter->Place(), tilesOf(GameOf(*this), player))
                     : counter->Description(),
                 warningBefore(visit, counter->Place()));
}

std::string FishMarketWindow::warningBefore(const FishMarketVisit& visit, CounterPlace place) const {
  const auto [spot, index] = place;
  if (!visit.HasRoomForGoodOf(spot, index)) return LanguageManager::GetLocalized("LKey_OvercrowdedWarehouseTitle");
  const bool builds = visit.Path()->GetFishmarketActionTypeForPathIndex(spot, index) == FishMarketActionType::Architect;
  return builds ? WarningBefore(GameOf(*this), player, {PersonalityType::Architect}) : "";
}

void FishMarketWindow::RefreshCrests() {
  const auto& model = GameOf(*this);
  if (!place) return;
  const auto& market = model.GetSystem<FishMarketSystem>();
  std::vector<std::vector<int32_t>> players(place->Slots.size());
  std::vector<int32_t> waiting;
  for (const int32_t id : model.GetSystem<PlayersSystem>().GetPlayersIdsInOrder()) {
    const int32_t spot = market.GetIndexOfPlayerToken(id);
    (spot < 0 ? waiting : players[static_cast<size_t>(spot)]).push_back(id);
  }
  place->Entrance->Refresh(waiting, player);
  for (size_t spot = 0; spot < players.size(); ++spot) place->Slots[spot]->Crests->Refresh(players[spot], player);
}

void FishMarketWindow::AnimateSelectedCrest() {
  RefreshCrests();
  const int32_t target = GetSelectedPathIndex();
  const auto& model = GameOf(*this);
  if (target < 0) return;
  const auto& market = model.GetSystem<FishMarketSystem>();
  const int32_t source = market.GetIndexOfPlayerToken(player);
  if (source == target) return;
  if (auto* left = crestsAt(source).CrestOf(player)) left->SetAlpha(FadedAlpha, true);
  auto players = market.GetFishMarketSpots()[static_cast<size_t>(target)].GetPlayersList();
  players.push_back(player);
  crestsAt(target).Refresh(players, player);

  // The token walks over the spots in between, and is drawn in front of all others.
  place->Slots[static_cast<size_t>(target)]->GetNode().SetLast();
  GetScene().Service<engine::Layout>().UpdateNow();
  std::vector way{crestsAt(source).FrontPlace()};
  for (const int32_t spot : market.SpotsBetween(source, target)) way.push_back(crestsAt(spot).FrontPlace());
  auto& crest = *crestsAt(target).CrestOf(player);
  crest.StartScaleAnimation();
  crest.Walk(way);
}

FishMarketCrestContainer& FishMarketWindow::crestsAt(int32_t spot) const {
  return spot < 0 ? *place->Entrance : *place->Slots[static_cast<size_t>(spot)]->Crests;
}

void FishMarketWindow::RefreshCoinsOnSlots(bool canMakeAction) {
  const auto& model = GameOf(*this);
  if (!place) return;
  const FishMarketVisit visit(model, player);
  const auto& market = visit.Market();
  const bool isOnTheWay = canMakeAction && !visit.MustChooseCounter();
  const auto passed = isOnTheWay ? market.SpotsBetween(market.GetIndexOfPlayerToken(player), GetSelectedPathIndex())
                                 : std::vector<int32_t>();
  for (int32_t spot = 0; spot < static_cast<int32_t>(place->Slots.size()); ++spot) {
    auto& slot = *place->Slots[static_cast<size_t>(spot)];
    slot.ShowCoins(market.GetCoinsBonusOfTargetIndex(spot));
    slot.PassedMark->SetActive(std::ranges::find(passed, spot) != passed.end());
  }
}

/// Selects a stall for keyboard and gamepad, which is only possible in an open window.
void FishMarketWindow::OnViewOpened() {
  IFishMarketWindow::OnViewOpened();
  SelectDefaultSelectable();
}

/// Selects, for keyboard and gamepad, the next stall after the player's token that he can use. If there is none,
/// selects the button for leaving, or without that button the next stall.
void FishMarketWindow::SelectDefaultSelectable() {
  const auto& model = GameOf(*this);
  if (!place) return;
  auto slots = place->Slots;
  const int32_t token = model.GetSystem<FishMarketSystem>().GetIndexOfPlayerToken(player);
  std::ranges::rotate(slots, slots.begin() + token + 1);
  engine::Node* first =
      &(place->Leave->GetNode().IsActive() ? place->Leave->GetNode() : slots.front()->Counters.front()->GetNode());
  for (const auto& slot : slots) {
    const auto found = std::ranges::find_if(slot->Counters, &FishMarketCounterView::IsAvailable);
    if (found == slot->Counters.end()) continue;
    first = &(*found)->GetNode();
    break;
  }
  first->Find<SelectableComponent>()->Enter(NavigationDirection::RIGHT);
}

}  // namespace game
