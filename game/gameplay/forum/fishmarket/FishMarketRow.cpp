#include "game/gameplay/forum/fishmarket/FishMarketRow.h"

#include <fmt/format.h>

#include <glm/gtc/quaternion.hpp>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Properties.h"
#include "engine/interface/ScrollView.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/forum/fishmarket/MarketText.h"
#include "game/rules/fishmarket/FishMarketPath.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

using engine::Node;

namespace {

constexpr glm::vec2 StallSize{178, 126};
constexpr float FootHeight = 56;
constexpr float SlotHeight = StallSize.y + FootHeight;
/// The scale of the slots. On large screens, all of them fit beside each other.
constexpr float LargeScreenScale = 0.76f;
constexpr float SmallScreenScale = 0.9f;
constexpr float ArrowSize = 40;
constexpr double FadeTime = 0.5;

/// Adds a text with a background of its own, so that it can be read on stalls and tokens.
engine::Label& addTag(Node& parent, std::string name, const glm::vec2& corner, const glm::vec4& color) {
  auto& sheet = look::AddPicture(parent, std::move(name), "field");
  sheet.SetKeepsAspect(false);
  sheet.SetTakesHits(false);
  auto& place = sheet.GetRectangle();
  place.SetAnchors(corner, corner);
  place.SetPivot(corner);
  place.SetSizeDelta({64, 34});
  place.SetAnchoredPosition({0, 0});
  auto& text = AddMarketText(sheet.GetNode(), "Text", look::TextSize, {4, 2, 4, 2});
  text.SetColor(color);
  return text;
}

FishMarketCrestContainer& addCrests(Node& parent, std::string name) {
  return look::AddRow(parent, std::move(name), 0, {.Left = 6}).Add<FishMarketCrestContainer>();
}

/// Adds a place in the row. Its contents have this width before they are scaled.
Node& addPlace(Node& row, std::string name, float width) {
  Node& place = look::AddBox(row, std::move(name)).GetNode();
  auto& contents = look::AddBox(place, "Contents", {width, SlotHeight});
  place.Add<AdjustToScreen>().Adjust = [&place, &contents, width](const glm::vec2&, bool isSmall) {
    const float scale = isSmall ? SmallScreenScale : LargeScreenScale;
    contents.SetLocalScale(glm::vec3(scale));
    look::SetSize(place, width * scale, SlotHeight * scale);
  };
  return contents.GetNode();
}

/// Adds an arrow that points to the next slot.
Node& addArrow(Node& slot) {
  auto& arrow = look::AddPicture(slot, "Arrow", "ic_fishmarket_arrow_1");
  arrow.SetTakesHits(false);
  auto& place = arrow.GetRectangle();
  place.SetAnchors({1, 0}, {1, 0});
  place.SetSizeDelta(glm::vec2(ArrowSize));
  place.SetAnchoredPosition({-ArrowSize / 4, FootHeight / 2});
  place.SetLocalRotation(glm::angleAxis(glm::radians(-90.f), glm::vec3(0, 0, 1)));
  return arrow.GetNode();
}

FishMarketSlotView& addSlot(Node& row, const FishMarketPath& path, int32_t spot, FishMarketRow& market) {
  Node& node = addPlace(row, "Slot", StallSize.x * static_cast<float>(path.CountersPerSpot));
  auto& slot = node.Add<FishMarketSlotView>();
  Node& stalls = look::AddRow(node, "Stalls");
  engine::Rectangle::Of(stalls).Stretch({0, FootHeight, 0, 0});
  for (int32_t index = 0; index < path.CountersPerSpot; ++index) {
    auto& counter = AddFishMarketCounter(stalls);
    look::SetSize(counter.GetNode(), StallSize.x, StallSize.y);
    counter.Setup(path, {spot, index});
    counter.SetGroup(market.Choice);
    slot.Counters.emplace_back(counter);
  }
  slot.Crests = addCrests(node, "Crests");
  engine::Rectangle::Of(slot.Crests->GetNode()).Stretch({0, 0, 0, StallSize.y});
  slot.Coins = addTag(node, "Coins", {0.86f, 0.06f}, look::Ink);
  slot.PassingCost = addTag(node, "PassingCost", {0, 1}, look::Terracotta);
  slot.PassingCost->SetText(fmt::format("−1{}", CoinInText));
  slot.Arrow = addArrow(node);
  return slot;
}

}  // namespace

void FishMarketRow::BeginAt(int32_t spot) {
  const auto count = static_cast<int32_t>(Slots.size());
  for (int32_t i = 0; i < count; ++i) {
    auto& slot = *Slots[static_cast<size_t>((std::max(spot, 0) + i) % count)];
    slot.GetNode().Parent()->SetLast();
    slot.Arrow->SetActive(i + 1 < count);
  }
  RepeatIcon->Parent()->SetLast();
}

engine::Ticket FishMarketRow::FadeTo(int32_t spot) {
  auto end = engine::Ticket::Open();
  StartRoutine(fadeTo(spot, end));
  return end;
}

engine::Routine FishMarketRow::fadeTo(int32_t spot, engine::Ticket end) {
  auto& whole = *GetNode().Find<engine::ElementGroup>();
  auto faded = engine::Move(engine::AlphaOf(whole), 0, {.Duration = FadeTime}).End().Settled();
  co_await faded;
  BeginAt(spot);
  GetNode().FindAbove<engine::ScrollView>()->SetNormalizedPosition(engine::Horizontal, 0);
  auto shown = engine::Move(engine::AlphaOf(whole), 1, {.Duration = FadeTime}).End().Settled();
  co_await shown;
  end.Settle(true);
}

FishMarketRow& AddFishMarketRow(Node& parent, const FishMarketPath& path) {
  Node& row = look::AddScrolledRow(parent, "Market", 4);
  auto& market = row.Add<FishMarketRow>();
  row.Add<engine::ElementGroup>();
  auto& choice = row.Add<engine::ToggleGroup>();
  choice.AllowsNone = true;
  market.Choice = choice;

  market.StartingSpace = addCrests(addPlace(row, "StartingSpace", 70), "Crests");
  auto& start = engine::Rectangle::Of(market.StartingSpace->GetNode());
  start.Stretch({0, 0, 0, StallSize.y});
  for (int32_t spot = 0; spot < path.PathLength(); ++spot) {
    market.Slots.emplace_back(addSlot(row, path, spot, market));
  }
  Node& repeat = addPlace(row, "Repeat", 60);
  look::AddPicture(repeat, "Icon", "ic_repeat").SetTakesHits(false);
  market.RepeatIcon = repeat;
  market.BeginAt(0);
  return market;
}

}  // namespace game
