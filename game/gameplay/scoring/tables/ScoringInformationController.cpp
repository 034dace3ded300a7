#include "game/gameplay/scoring/tables/ScoringInformationController.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/interface/ScrollView.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Tabs.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

using engine::Node;

namespace {

constexpr std::pair<SwitchSortType, const char*> OrderButtons[] = {
    {SwitchSortType::TeamPoints, "LKey_Sort_TeamPoints"},
    {SwitchSortType::Teams, "LKey_Sort_Teams"},
    {SwitchSortType::Points, "LKey_Sort_Points"},
    {SwitchSortType::Players, "LKey_Sort_Players"},
};

bool isOfTeams(SwitchSortType order) {
  return order == SwitchSortType::TeamPoints || order == SwitchSortType::Teams;
}

}  // namespace

void ScoringInformationController::OnCreated() {
  for (const auto& order : Orders) {
    Listen(order.Button->Changed, [this, type = order.Type](bool on) {
      if (on) choose(type);
    });
  }
}

void ScoringInformationController::OnEnabled() {
  Groups->FindAbove<engine::ScrollView>()->SetNormalizedPosition({0, 1});
  for (const auto& group : groups) group->Minimalize();
}

void ScoringInformationController::Setup(const ReadableGame& model, bool everybody) {
  showsEverybody = everybody;
  const bool inTeams = IsTeamPlay(model);
  if (currentSwitchSortType == SwitchSortType::Invalid) {
    currentSwitchSortType = inTeams ? SwitchSortType::TeamPoints : SwitchSortType::Points;
  }
  for (const auto& order : Orders) {
    order.Button->GetNode().SetActive(inTeams || !isOfTeams(order.Type));
    if (order.Type == currentSwitchSortType) order.Button->SetOnQuietly(true);
  }
  show(model);
}

void ScoringInformationController::choose(SwitchSortType order) {
  currentSwitchSortType = order;
  show(GameOf(*this));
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
  // It would tell of the others.
  for (auto& side : sides) side.Place = 0;
  return sides;
}

ScoringInformationController& AddScoringInformation(Node& parent) {
  Node& column = look::AddColumn(parent, "Scoring", 14);
  auto& information = column.Add<ScoringInformationController>();
  column.Add<SelectableComponentContainer>();
  Node& orders = look::AddRow(column, "Orders", 8);
  orders.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  auto& group = orders.Add<engine::ToggleGroup>();
  for (const auto& [type, key] : OrderButtons) {
    information.Orders.push_back({type, look::AddTab(orders, key, group)});
  }
  Node& groups = look::AddScrolledPage(column, "Groups");
  look::Stretch(*groups.Parent()->Parent(), engine::Vertical);
  groups.Find<engine::LineGroup>()->SetSpacing(10);
  information.Groups = groups;
  information.TieBreak = look::AddText(groups, "TieBreak", "", look::SmallTextSize);
  // On phones it goes away with what is scrolled, so that the points have the window.
  column.Add<AdjustToScreen>().Adjust = [&](const glm::vec2&, bool isSmall) {
    orders.SetParent(isSmall ? &groups : &column, false);
    orders.SetFirst();
  };
  return information;
}

}  // namespace game
