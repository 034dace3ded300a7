#include "game/gameplay/forum/fishmarket/FishMarketPlace.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/interface/LineGroup.h"
#include "engine/interface/ToggleGroup.h"
#include "game/gameplay/forum/fishmarket/FishMarketWindowMessages.h"
#include "game/gameplay/forum/fishmarket/MarketText.h"
#include "game/rules/fishmarket/FishMarketPath.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

/// The size of the market at which everything has a scale of 1.
constexpr glm::vec2 DesignSize{1076, 432};
constexpr glm::vec2 StallSize{178, 126};
constexpr float FootHeight = 30;
constexpr glm::vec2 LeaveSize{126, 84};

/// The layout of a market. Positions are from 0 to 1, beginning in the lower left corner.
struct Market {
  std::string_view Picture;
  std::span<const glm::vec2> Spots;
  glm::vec2 Entrance;
  glm::vec2 NoticeMin, NoticeMax;
};

constexpr float Top = 0.82f, Middle = 0.5f, Bottom = 0.18f;
constexpr glm::vec2 CoastalSpots[] = {{0.235f, Top},    {0.412f, Top},    {0.588f, Top},    {0.765f, Top},
                                      {0.91f, Middle},  {0.765f, Bottom}, {0.588f, Bottom}, {0.412f, Bottom},
                                      {0.235f, Bottom}, {0.09f, Middle}};
constexpr glm::vec2 MountainsideSpots[] = {
    {0.32f, Top}, {0.68f, Top}, {0.82f, Middle}, {0.68f, Bottom}, {0.32f, Bottom}};
constexpr Market Coastal{"fishmarket_coast", CoastalSpots, {0.075f, 0.12f}, {0.19f, 0.375f}, {0.81f, 0.625f}};
constexpr Market Mountainside{
    "fishmarket_mountains", MountainsideSpots, {0.08f, Middle}, {0.17f, 0.36f}, {0.64f, 0.64f}};

/// Adds a text with a background of its own, so that it can be read on the picture.
engine::Label& addTag(Node& parent, std::string name, const glm::vec2& anchor, const glm::vec4& color) {
  auto& sheet = look::AddPicture(parent, std::move(name), "field");
  sheet.SetKeepsAspect(false);
  sheet.SetTakesHits(false);
  auto& place = sheet.GetRectangle();
  place.SetAnchors(anchor, anchor);
  place.SetPivot(anchor);
  place.SetSizeDelta({58, 30});
  place.SetAnchoredPosition({0, 0});
  auto& text = AddMarketText(sheet.GetNode(), "Text", look::SmallTextSize, {4, 2, 4, 2});
  text.SetColor(color);
  return text;
}

/// Adds the row for tokens, which is below the stalls, so that no price is covered.
FishMarketCrestContainer& addCrests(Node& parent, std::string name) {
  Node& row = look::AddRow(parent, std::move(name), 0, {.Left = 6});
  return row.Add<FishMarketCrestContainer>();
}

FishMarketSlotView& addSlot(Node& parent, const FishMarketPath& path, int32_t spot, FishMarketPlace& place) {
  const auto width = StallSize.x * static_cast<float>(path.CountersPerSpot);
  Node& node = look::AddBox(parent, "Spot", {width, StallSize.y + FootHeight}).GetNode();
  auto& slot = node.Add<FishMarketSlotView>();
  Node& stalls = look::AddRow(node, "Stalls");
  engine::Rectangle::Of(stalls).Stretch({0, FootHeight, 0, 0});
  for (int32_t index = 0; index < path.CountersPerSpot; ++index) {
    auto& counter = AddFishMarketCounter(stalls);
    look::SetSize(counter.GetNode(), StallSize.x, StallSize.y);
    counter.Setup(path, {spot, index});
    counter.SetGroup(place.Choice);
    slot.Counters.emplace_back(counter);
  }
  slot.Crests = addCrests(node, "Crests");
  engine::Rectangle::Of(slot.Crests->GetNode()).Stretch({0, 0, 0, StallSize.y - 22});
  slot.WayCost = addTag(node, "Way", {0, 1}, look::Terracotta);
  slot.Coins = addTag(node, "Coins", {1, 0}, look::Ink);
  auto& passed = look::AddPicture(node, "Passed", "ic_fishmarket_arrow_1");
  passed.SetTakesHits(false);
  auto& mark = passed.GetRectangle();
  mark.SetAnchors({0.5f, 0}, {0.5f, 0});
  mark.SetSizeDelta({40, 40});
  mark.SetAnchoredPosition({10, 12});
  slot.PassedMark = passed.GetNode();
  return slot;
}

/// Connects the button for leaving the market. Arrow keys skip it, except from the stall beside it.
void connectExit(SelectableComponent& leave, const Market& market, const FishMarketPlace& place) {
  leave.IgnoreOnAutomaticTransitions = true;
  const auto corner = std::ranges::max_element(market.Spots, {}, [](const glm::vec2& at) { return at.x - at.y; });
  const auto beside = place.Slots.begin() + (corner - market.Spots.begin());
  const auto& above = *std::prev(beside);
  auto& next = *above->Counters.back()->GetNode().Find<SelectableComponent>();
  (*beside)->Counters.back()->GetNode().Find<SelectableComponent>()->Connect(NavigationDirection::RIGHT, leave);
  leave.SetSelectableInDirection(NavigationDirection::UP, &next);
  // If the button is hidden, the key leads to the next stall instead.
  leave.SetSelectableInDirection(NavigationDirection::RIGHT, &next);
}

}  // namespace

void FishMarketPlace::fit() {
  const glm::vec2 room = GetRectangle().Size() / DesignSize;
  const glm::vec3 scale(std::max(0.1f, std::min(room.x, room.y)));
  for (const auto& slot : Slots) slot->GetTransform().SetLocalScale(scale);
  if (Entrance) Entrance->GetTransform().SetLocalScale(scale);
}

FishMarketPlace& AddFishMarketPlace(Node& parent, const FishMarketPath& path) {
  const Market& market = path.CountersPerSpot == 1 ? Coastal : Mountainside;
  Node& node = look::AddLayer(parent, "Place");
  auto& place = node.Add<FishMarketPlace>();
  auto& choice = node.Add<engine::ToggleGroup>();
  choice.AllowsNone = true;
  place.Choice = choice;
  auto& ground = look::AddPicture(node, "Ground", market.Picture);
  ground.SetKeepsAspect(false);
  ground.GetRectangle().Stretch();

  place.Entrance = addCrests(node, "Entrance");
  auto& entrance = engine::Rectangle::Of(place.Entrance->GetNode());
  entrance.SetAnchors(market.Entrance, market.Entrance);
  entrance.SetSizeDelta({150, 60});
  entrance.SetAnchoredPosition({0, 0});
  for (int32_t spot = 0; spot < path.PathLength(); ++spot) {
    auto& slot = addSlot(node, path, spot, place);
    const glm::vec2 at = market.Spots[static_cast<size_t>(spot)];
    slot.GetRectangle().SetAnchors(at, at);
    slot.GetRectangle().SetAnchoredPosition({0, 0});
    const glm::vec2 onwards = (market.Spots[static_cast<size_t>(spot + 1) % market.Spots.size()] - at) * DesignSize;
    slot.PassedMark->GetTransform().SetLocalRotation(
        glm::angleAxis(std::atan2(-onwards.x, onwards.y), glm::vec3(0, 0, 1)));
    place.Slots.emplace_back(slot);
  }
  auto& notice = look::AddPanel(node, "Notice");
  notice.SetAnchors(market.NoticeMin, market.NoticeMax);
  notice.SetSizeDelta({0, 0});
  notice.SetAnchoredPosition({0, 0});
  place.Notice = notice.GetNode();
  auto& leave = look::AddButton(notice.GetNode(), "Leave", "LKey_Fishmarket_Leave");
  leave.GetNode().Find<engine::HorizontalGroup>()->SetPadding({8, 8, 6, 10});
  connectExit(*leave.GetNode().Find<SelectableComponent>(), market, place);
  auto& exit = engine::Rectangle::Of(leave.GetNode());
  exit.SetAnchors({1, 0.5f}, {1, 0.5f});
  exit.SetPivot({1, 0.5f});
  exit.SetSizeDelta(LeaveSize);
  exit.SetAnchoredPosition({-NoticeMargin, 0});
  place.Leave = leave;
  return place;
}

}  // namespace game
