/*
 * Fills the list of groups and keeps the order that the user chose. Setup() and each change of the
 * order lead to show(), which marks the present order on the buttons, gets the sides of each
 * source from sidesOf() and gives them to the groups. While points are secret, sidesOf() filters
 * out what the viewing player may not know, so the groups themselves need no knowledge of secrecy.
 * The parts must be in place before OnCreated() listens to the buttons.
 */
#include "game/gameplay/scoring/tables/ScoringInformationController.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "engine/interface/ScrollView.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/PointSources.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Tabs.h"

namespace game {

using engine::Node;

namespace {

constexpr float SortHeight = 52;

struct Order {
  SwitchSortType Type;
  const char* Key;
};
constexpr Order Orders[] = {{SwitchSortType::Points, "LKey_Sort_Points"},
                            {SwitchSortType::Players, "LKey_Sort_Players"}};
constexpr Order TeamPlayOrders[] = {
    {SwitchSortType::TeamPoints, "LKey_Sort_TeamPoints"},
    {SwitchSortType::Teams, "LKey_Sort_Teams"},
    {SwitchSortType::Points, "LKey_Sort_Points"},
    {SwitchSortType::Players, "LKey_Sort_Players"},
};

Node& addSortRow(Node& groups, std::string name) {
  Node& row = look::AddRow(groups, std::move(name), 8);
  row.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  // Gives the captions in the row a common text size.
  row.Add<engine::SameTextSize>();
  return row;
}

/// Adds the button that switches between two orders. Both are written on it, and a line marks the present one.
void addSwitch(Node& groups, ScoringInformationController& information) {
  Node& row = addSortRow(groups, "NormalSort");
  information.NormalSort = row;
  Node& node = look::AddRow(row, "Switch", 0, {10, 10, 0, 0});
  look::SetSize(node, -1, SortHeight);
  auto& background = node.Add<engine::PictureView>();
  background.SetPicture("button");
  auto& button = node.Add<engine::Button>();
  button.SetTarget(background);
  node.Add<PlaySoundOnClick>();
  look::MakeSelectable(button);
  information.SwitchSortButton = button;
  for (const auto& [type, key] : Orders) {
    Node& half = look::AddRow(node, key, 0, {16, 16, 4, 8});
    look::SetSize(half, -1, SortHeight);
    look::AddText(half, "Caption", key, look::SmallTextSize).Restyle([](engine::TextStyle& style) {
      style.Bold = true;
      style.Wraps = false;
    });
    // The line is stored with its order, so that show() can find the one to make visible.
    information.SortImages.push_back({type, look::AddTabLine(half)});
  }
}

void addTeamPlaySort(Node& groups, ScoringInformationController& information) {
  Node& row = addSortRow(groups, "TeamPlaySort");
  information.TeamPlaySort = row;
  // The group links the four buttons, so that choosing one switches off the one before it.
  auto& group = row.Add<engine::ToggleGroup>();
  for (const auto& [type, key] : TeamPlayOrders) {
    auto& button = look::AddTab(row, key, group);
    look::FitText(*button.GetNode().FindChild("Caption")->Find<engine::Label>());
    information.TeamPlayButtons.push_back({type, button});
  }
}

}  // namespace

void ScoringInformationController::OnCreated() {
  Listen(SwitchSortButton->Clicked, [this] {
    // With only two orders, one button is enough: each click changes to the other one.
    sortBy(currentSwitchSortType == SwitchSortType::Players ? SwitchSortType::Points : SwitchSortType::Players);
  });
  for (const auto& [type, button] : TeamPlayButtons) {
    Listen(button->Changed, [this, type = type](bool on) {
      // A change of the order is reported by two buttons, the one that goes off and the one that
      // goes on. Only the second may sort.
      if (on) sortBy(type);
    });
  }
}

void ScoringInformationController::OnEnabled() {
  // The position is a fraction from 0 to 1, with 1 at the top, so the list starts at its beginning
  // whenever it appears.
  Groups->FindAbove<engine::ScrollView>()->SetNormalizedPosition({0, 1});
  for (const auto& group : groups) group->Minimalize();
}

void ScoringInformationController::Setup(const ReadableGame& model, bool everybody) {
  showsEverybody = everybody;
  const bool inTeams = IsTeamPlay(model);
  NormalSort->SetActive(!inTeams);
  TeamPlaySort->SetActive(inTeams);
  // Only the first call chooses an order. Later calls keep what the user has selected.
  if (currentSwitchSortType == SwitchSortType::Invalid) {
    currentSwitchSortType = inTeams ? SwitchSortType::TeamPoints : SwitchSortType::Points;
  }
  show(model);
}

SelectableComponent& ScoringInformationController::SortSelectable() const {
  // Needs an earlier Setup(), because the choice depends on whether the row for normal play is
  // switched on.
  Node& button = NormalSort->IsSwitchedOn() ? SwitchSortButton->GetNode() : TeamPlayButtons.front().second->GetNode();
  return *button.Find<SelectableComponent>();
}

void ScoringInformationController::sortBy(SwitchSortType type) {
  currentSwitchSortType = type;
  show(GameOf(*this));
}

void ScoringInformationController::show(const ReadableGame& model) {
  // The lines stay in the layout and only become transparent, so the captions don't move when the
  // order changes.
  for (const auto& [type, image] : SortImages) image->SetAlpha(type == currentSwitchSortType ? 1 : 0);
  for (const auto& [type, button] : TeamPlayButtons) {
    // Quietly, because a reported change would call sortBy() and through it this method again.
    if (type == currentSwitchSortType) button->SetOnQuietly(true);
  }
  const auto sources = PointSources();
  // Group 0 holds the totals, so the source with index i belongs to group i + 1.
  scoring::Resize(groups, 1 + sources.size(), [this] { return &AddGroupPointsElement(*Groups); });
  groups[0]->Setup(model, ScoringType::Summary, sidesOf(model, ScoringType::Summary));
  for (size_t i = 0; i < sources.size(); ++i) {
    const auto& source = sources[i];
    // A source that isn't in this game gets an empty list, which hides its group. The group still
    // exists, so the indexes of the others don't shift.
    groups[1 + i]->Setup(model, source.Type,
                         IsInGame(model, source) ? sidesOf(model, source.Type) : std::vector<ScoredSide>());
  }
  // Taking the text out of the way first makes the index of the totals reliable. At first the text
  // has index 2, after the two sort rows, and the totals have 3. Once it is last, the totals have
  // 2 and the text goes to 3, directly below them. Without this step it would go to 4 and end up
  // below the next group.
  TieBreak->GetNode().SetLast();
  TieBreak->GetNode().SetIndex(groups[0]->GetNode().Index() + 1);
  // While points are secret, no ranking is passed on, because a tie would say something about the
  // points of others.
  scoring::ShowTie(*TieBreak, model, showsEverybody ? RankSides(model) : std::vector<ScoredSide>());
}

std::vector<ScoredSide> ScoringInformationController::sidesOf(const ReadableGame& model, ScoringType source) const {
  const int32_t viewer = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
  // Such a source is shown even while other points are secret. Sides without points are removed,
  // which leaves the owner, or nobody, and then the group is hidden.
  if (IsForOnePlayer(source)) {
    auto sides = SidesOf(model, source, SwitchSortType::Points, viewer);
    std::erase_if(sides, [](const ScoredSide& side) { return side.Points == 0; });
    return sides;
  }
  auto sides = SidesOf(model, source, currentSwitchSortType, viewer);
  if (showsEverybody) return sides;
  // In team play the viewer's whole side stays, including the partner.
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
  // The rows come before the groups in the list because show() adds the groups later, at the end.
  addSwitch(groups, information);
  addTeamPlaySort(groups, information);
  information.TieBreak = look::AddText(groups, "TieBreak", "", look::SmallTextSize);
  return information;
}

}  // namespace game
