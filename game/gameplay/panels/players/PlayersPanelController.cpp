#include "game/gameplay/panels/players/PlayersPanelController.h"

#include <algorithm>
#include <utility>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"

namespace game {

namespace {

/// The largest number of kinds of goods that stand beside the storehouse. If a game has more kinds, because of salt or
/// fish, the goods have a line of their own.
constexpr size_t UsualGoods = 5;

}  // namespace

void PlayersPanelController::Refresh() {
  refreshRequested = true;
}

void PlayersPanelController::OnCreated() {
  Listen(GlobalPrefs_core::Instance().ColorblindModeOn.OnChanged, [this](bool) { Refresh(); });
}

void PlayersPanelController::OnLateUpdate() {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  if (!refreshRequested) return;
  refreshRequested = false;
  show(model, helper.GetLastLocalAndHumanOrReplayRequester());
  const bool hasEnded = model.GetSystem<GameDataSystem>().IsGameEnded();
  showCurrentPlayer(hasEnded ? -1 : model.GetCurrentPlayerId());
}

void PlayersPanelController::showCurrentPlayer(int32_t playerId) {
  for (const auto& element : elements) element->SetAsCurrentPlayer(element->PlayerId == playerId);
  if (std::exchange(shownCurrent, playerId) == playerId) return;
  // Scrolls to the player whose turn it is, because five opponents don't fit on a phone.
  auto* current = GetPlayersPanelElement(playerId);
  if (!current || !current->GetNode().IsActive()) return;
  Rows->FindAbove<ScrollRectEnsureVisible>()->CenterOnItemWithFrameDelay(current->GetRectangle());
}

void PlayersPanelController::CustomRefreshPlayersPanel(int32_t playerId) {
  show(GameOf(*this), playerId);
}

void PlayersPanelController::show(const ReadableGame& model, int32_t ownPlayer) {
  const auto order = HelperOf(*this).GetPlayersOrderListStartingBy(ownPlayer);
  const bool isInTeam = IsTeamPlay(model);
  const PlayersPanelRow row{isInTeam, isInTeam || ColumnsOfGoods(model).size() > UsualGoods};
  while (elements.size() < order.size()) elements.emplace_back(AddPlayersPanelElement(*Rows, row));
  for (size_t i = 0; i < order.size(); ++i) {
    auto& element = *elements[i];
    element.PlayerId = order[i];
    // The viewing player has a panel of his own, which shows more.
    element.GetNode().SetActive(order[i] != ownPlayer);
    if (order[i] != ownPlayer) element.Show(model);
  }
}

void PlayersPanelController::RefreshTransactions(const std::map<int32_t, std::vector<GoodTypeWithQuantity>>& gains) {
  for (const auto& element : elements) {
    const auto found = gains.find(element->PlayerId);
    element->RefreshTransaction(found == gains.end() ? std::vector<GoodTypeWithQuantity>() : found->second);
  }
}

void PlayersPanelController::AnimateScoreCounter() {
  for (const auto& element : elements) {
    if (element->IsEnabled()) element->StartScoreCounter();
  }
}

void PlayersPanelController::SetDefault() {
  for (const auto& element : elements) element->SetAsCurrentPlayer(false);
}

void PlayersPanelController::AddGoodAnim(int32_t playerId, GoodType good, const glm::vec3& worldPosition, double time,
                                         float startScale, std::function<void()> afterAnimation) {
  const auto* element = GetPlayersPanelElement(playerId);
  // If the left panel shows another page, there is no row to which the good could fly.
  if (!element || !element->IsEnabled()) return afterAnimation();
  FlyingGoods->Add(good, worldPosition, element->PlaceOf(good), time, startScale, std::move(afterAnimation));
}

void PlayersPanelController::AddCoinAnim(int32_t playerId, const glm::vec3& worldPosition, double time,
                                         float startScale, std::function<void()> afterAnimation) {
  const auto* element = GetPlayersPanelElement(playerId);
  if (!element || !element->IsEnabled()) return afterAnimation();
  FlyingGoods->AddCoin(worldPosition, element->Coins->GetNode(), time, startScale, std::move(afterAnimation));
}

PlayersPanelElement* PlayersPanelController::GetPlayersPanelElement(int32_t playerId) const {
  const auto found = std::ranges::find_if(elements, [&](const auto& element) { return element->PlayerId == playerId; });
  return found == elements.end() ? nullptr : found->Get();
}

engine::Node* PlayersPanelController::GetLastActionImage(int32_t playerId) const {
  const auto* element = GetPlayersPanelElement(playerId);
  return element && element->IsEnabled() ? &element->LastAction.front()->GetNode() : nullptr;
}

engine::Node* PlayersPanelController::GetPreafectusIcon(int32_t playerId) const {
  const auto* element = GetPlayersPanelElement(playerId);
  return element ? &element->PraefectusIcon->GetNode() : nullptr;
}

}  // namespace game
