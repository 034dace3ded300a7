#include "game/gameplay/scoring/tables/ScoringInformationController.h"

#include <algorithm>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/ScrollView.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr glm::vec2 OrderSize{280, 44};

constexpr std::pair<SwitchSortType, const char*> Orders[] = {
    {SwitchSortType::TeamPoints, "LKey_Sort_TeamPoints"},
    {SwitchSortType::Teams, "LKey_Sort_Teams"},
    {SwitchSortType::Points, "LKey_Sort_Points"},
    {SwitchSortType::Players, "LKey_Sort_Players"},
};

bool isOfTeams(SwitchSortType order) {
  return order == SwitchSortType::TeamPoints || order == SwitchSortType::Teams;
}

/// Adds the drop-down for the order of the players, at the right end of the first group's head.
engine::DropDown& addOrder(Node& groups) {
  auto& order = look::AddDropDown(groups, "Order");
  order.GetNode().Find<engine::LayoutElement>()->SetIgnored(true);
  order.GetNode().FindChild("Caption")->Find<engine::Label>()->Restyle(
      [](engine::TextStyle& style) { style.Size = style.LargestSize = look::SmallTextSize; });
  auto& place = order.GetRectangle();
  place.SetAnchors({1, 1}, {1, 1});
  place.SetPivot({1, 1});
  place.SetSizeDelta(OrderSize);
  place.SetAnchoredPosition({-72, -10});
  return order;
}

}  // namespace

void ScoringInformationController::OnCreated() {
  Listen(Order->Changed, [this](int order) {
    currentSwitchSortType = orders.at(static_cast<size_t>(order));
    show(GameOf(*this));
  });
}

void ScoringInformationController::OnEnabled() {
  Groups->FindAbove<engine::ScrollView>()->SetNormalizedPosition({0, 1});
  for (const auto& group : groups) group->Minimalize();
}

void ScoringInformationController::Setup(const ReadableGame& model, bool everybody) {
  showsEverybody = everybody;
  offerOrders(IsTeamPlay(model));
  show(model);
}

void ScoringInformationController::offerOrders(bool inTeams) {
  orders.clear();
  std::vector<engine::DropDown::Option> options;
  for (const auto& [order, key] : Orders) {
    if (isOfTeams(order) && !inTeams) continue;
    orders.push_back(order);
    options.push_back({LanguageManager::GetLocalized(key)});
  }
  Order->SetOptions(std::move(options));
  currentSwitchSortType = orders.at(static_cast<size_t>(Order->Value()));
}

void ScoringInformationController::show(const ReadableGame& model) {
  const auto sources = PointSources();
  scoring::Resize(groups, 1 + sources.size(), [this] { return &AddGroupPointsElement(*Groups); });
  groups[0]->Setup(model, ScoringType::Summary, sidesOf(model, ScoringType::Summary));
  for (size_t i = 0; i < sources.size(); ++i) {
    const auto& source = sources[i];
    groups[1 + i]->Setup(model, source.Type,
                         IsInGame(model, source) ? sidesOf(model, source.Type) : std::vector<ScoredSide>());
  }
  TieBreak->GetNode().SetLast();
  Order->GetNode().SetLast();
  TieBreak->GetNode().SetIndex(groups[0]->GetNode().Index() + 1);
  scoring::ShowTie(*TieBreak, model, showsEverybody ? RankSides(model) : std::vector<ScoredSide>());
}

std::vector<ScoredSide> ScoringInformationController::sidesOf(const ReadableGame& model, ScoringType source) const {
  const int32_t viewer = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
  if (IsForOnePlayer(source)) {
    auto sides = SidesOf(model, source, SwitchSortType::Points, viewer);
    std::erase_if(sides, [](const ScoredSide& side) { return side.Points == 0; });
    return sides;
  }
  auto sides = SidesOf(model, source, currentSwitchSortType, viewer);
  if (showsEverybody) return sides;
  std::erase_if(sides, [&](const ScoredSide& side) { return !side.Has(viewer); });
  // Remove the viewing player's place, because it would reveal something about the points of the others.
  for (auto& side : sides) side.Place = 0;
  return sides;
}

ScoringInformationController& AddScoringInformation(Node& parent) {
  Node& column = look::AddColumn(parent, "Scoring", 14);
  auto& information = column.Add<ScoringInformationController>();
  column.Add<SelectableComponentContainer>();
  Node& groups = look::AddScrolledPage(column, "Groups");
  look::Stretch(*groups.Parent()->Parent(), engine::Vertical);
  groups.Find<engine::LineGroup>()->SetSpacing(10);
  information.Groups = groups;
  information.TieBreak = look::AddText(groups, "TieBreak", "", look::SmallTextSize);
  information.Order = addOrder(groups);
  return information;
}

}  // namespace game
