/*
 * Builds the path of the market as a row of slots and lays it out for the room and the starting
 * spot. AddFishMarketRow creates the starting space, the slots and the sign once; afterwards
 * BeginAt moves these nodes between two lines, and FitInto scales them and calls BeginAt again if
 * the number of lines changes. Each place is a pair of nodes: the outer one has the scaled size
 * that the line arranges, and its child holds the contents at their unscaled size. HeightIn and
 * FitInto share one calculation, so the height reserved for a room matches the row fitted into it.
 */
#include "game/gameplay/forum/fishmarket/FishMarketRow.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <utility>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/FlowGroup.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/interface/ScrollView.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/forum/fishmarket/MarketText.h"
#include "game/rules/fishmarket/FishMarketPath.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float FootHeight = 54;
constexpr float SlotHeight = CounterSize.y + FootHeight;
constexpr float StartWidth = 100;
constexpr float RepeatWidth = 60;
constexpr float Gap = 4;
constexpr float ArrowSize = 40;
/// The width at the right end of a slot's foot that its arrow takes. The coins are beside the arrow, then the tokens.
constexpr float RoomForArrow = 28;
constexpr glm::vec2 CoinsSize{66, 38};
constexpr double FadeTime = 0.5;

constexpr float LargestScale = 1.4f;
/// The smallest scale at which all slots are visible. Below it, they are larger and can be scrolled.
constexpr float LeastScale = 0.75f;

struct Arrangement {
  int32_t Lines = 1;
  float Scale = 0;
  bool IsScrolled = false;

  // Reverses the calculation of heightScale in arrange: where the height limits the scale, this
  // gives the height of the room again.
  float Height() const { return static_cast<float>(Lines) * (SlotHeight * Scale + Gap); }
};

/// The number of slots in each line but the last.
int32_t slotsInLine(int32_t slots, int32_t lines) {
  // Rounds up: 9 slots in 2 lines give (9 + 2 - 1) / 2 = 5, which leaves 4 for the last line.
  return (slots + lines - 1) / lines;
}

/// Returns the width of the longest line before it is scaled. The window has the same size for both markets.
float widthOf(int32_t lines) {
  int32_t counters = 0;
  for (const auto* path : {&FishMarketPath::Coastal, &FishMarketPath::Mountainside}) {
    counters = std::max(counters, slotsInLine(path->PathLength(), lines) * path->CountersPerSpot);
  }
  // Both ends are counted even for two lines, since the second line is indented by the width of
  // the start.
  return StartWidth + static_cast<float>(counters) * (CounterSize.x + Gap) + RepeatWidth;
}

// Picks the number of lines that allows the larger scale, and one line if both allow the same. If
// one line allows 0.6 and two allow 0.9, there are two lines at 0.9. With 0.5 and 0.7, both are
// below LeastScale, so a single line takes its scale from the height alone and is scrolled.
Arrangement arrange(const glm::vec2& room) {
  const auto heightScale = [&room](int32_t lines) {
    return std::min((room.y / static_cast<float>(lines) - Gap) / SlotHeight, LargestScale);
  };
  Arrangement best;
  for (const int32_t lines : {1, 2}) {
    const float scale = std::min(room.x / widthOf(lines), heightScale(lines));
    if (scale > best.Scale) best = {lines, scale};
  }
  return best.Scale < LeastScale ? Arrangement{1, heightScale(1), true} : best;
}

/// Adds coins on an arrow of their own in this corner, so that they can be read on counters and tokens.
engine::Label& addCoins(Node& slot, std::string name, std::string_view arrow, const glm::vec2& corner,
                        const glm::vec4& color) {
  auto& sheet = look::AddPicture(slot, std::move(name), arrow);
  sheet.SetKeepsAspect(false);
  // Lets clicks through to the counter under the sheet.
  sheet.SetTakesHits(false);
  auto& place = sheet.GetRectangle();
  // With the corner as anchor and pivot, the sheet lies inside the slot, flush with that corner.
  place.SetAnchors(corner, corner);
  place.SetPivot(corner);
  place.SetSizeDelta(CoinsSize);
  auto& text = AddMarketText(sheet.GetNode(), "Text", look::TextSize, {9, 2, 9, 2});
  text.SetColor(color);
  // Callers reach the sheet as the parent of this label, to move it or to hide it together with
  // the text.
  return text;
}

FishMarketCrestContainer& addCrests(Node& parent, const glm::vec4& margins) {
  Node& node = look::AddLayer(parent, "Crests", margins);
  auto& empty = look::AddPicture(node, "Empty", "fishmarket_place");
  empty.SetTakesHits(false);
  node.Add<engine::FlowGroup>().SetAlignment({0, 0});
  auto& crests = node.Add<FishMarketCrestContainer>();
  crests.EmptySlot = empty.GetNode();
  return crests;
}

/// Adds a place in the row. Its contents have this width before they are scaled.
Node& addPlace(Node& line, std::string name, float width) {
  Node& place = look::AddBox(line, std::move(name)).GetNode();
  return look::AddBox(place, "Contents", {width, SlotHeight}).GetNode();
}

/// Adds an arrow that points to the next slot.
Node& addArrow(Node& slot) {
  auto& arrow = look::AddPicture(slot, "Arrow", "ic_fishmarket_arrow_1");
  arrow.SetTakesHits(false);
  auto& place = arrow.GetRectangle();
  place.SetAnchors({1, 0}, {1, 0});
  place.SetSizeDelta(glm::vec2(ArrowSize));
  // This is 10 to the left of the slot's right edge and 27 up, half the height of the foot.
  place.SetAnchoredPosition({-ArrowSize / 4, FootHeight / 2});
  place.SetLocalRotation(glm::angleAxis(glm::radians(-90.f), glm::vec3(0, 0, 1)));
  return arrow.GetNode();
}

FishMarketSlotView& addSlot(Node& row, const FishMarketPath& path, int32_t spot, FishMarketRow& market) {
  Node& node = addPlace(row, "Slot", CounterSize.x * static_cast<float>(path.CountersPerSpot));
  auto& slot = node.Add<FishMarketSlotView>();
  Node& counters = look::AddRow(node, "Counters");
  engine::Rectangle::Of(counters).Stretch({0, FootHeight, 0, 0});
  for (int32_t index = 0; index < path.CountersPerSpot; ++index) {
    auto& counter = AddFishMarketCounter(counters);
    counter.Setup(path, {spot, index});
    counter.SetGroup(market.Choice);
    slot.Counters.emplace_back(counter);
  }
  // The tokens stay in the foot: the counters' height is kept free above them, and 28 + 66 = 94 at
  // the right for the arrow and the coins.
  slot.Crests = addCrests(node, {4, 0, RoomForArrow + CoinsSize.x, CounterSize.y});
  slot.PassingCost = addCoins(node, "PassingCost", "ic_fishmarket_arrow_2", {0, 1}, look::Terracotta);
  // The text never changes here; SetPassed shows or hides it.
  slot.PassingCost->SetText(fmt::format("−1{}", CoinInText));
  slot.Arrow = addArrow(node);
  // The coins that lie here point to the tokens.
  slot.Coins = addCoins(node, "Coins", "ic_fishmarket_arrow_3", {1, 0}, look::Ink);
  engine::Rectangle::Of(*slot.Coins->GetNode().Parent()).SetAnchoredPosition({-RoomForArrow, 7});
  return slot;
}

}  // namespace

// Puts the slots into the lines in the order shown, wrapping at the end of the path. With 9 slots,
// 2 lines and spot 7, the first line gets 7, 8, 0, 1, 2 and the second 3, 4, 5, 6. The vector
// Slots keeps the order of the path, so an index into it still means a spot.
void FishMarketRow::BeginAt(int32_t spot) {
  first = spot;
  const auto count = static_cast<int32_t>(Slots.size());
  const int32_t inLine = slotsInLine(count, lines);
  for (int32_t i = 0; i < count; ++i) {
    auto& slot = *Slots.at((std::max(spot, 0) + i) % count);
    Node& place = *slot.GetNode().Parent();
    place.SetParent(Lines.at(i / inLine).Get(), false);
    // Appending one after the other makes the order, and leaves the starting space in front, as it
    // is not moved.
    place.SetLast();
    slot.Arrow->SetActive(i + 1 < count);
  }
  // Follows the slots, so that the sign ends the last line in use.
  RepeatIcon->Parent()->SetParent(Lines.at(lines - 1).Get(), false);
  RepeatIcon->Parent()->SetLast();
  // Keys follow the path, also from the first line into the second.
  SelectableComponent* before = nullptr;
  for (Node* line : {Lines[0].Get(), Lines[1].Get()}) {
    for (auto* counter : line->FindAllBelow<SelectableComponent>(engine::Search::All)) {
      if (before) before->Connect(NavigationDirection::RIGHT, *counter);
      before = counter;
    }
  }
}

float FishMarketRow::HeightIn(const glm::vec2& room) {
  return arrange(room).Height();
}

void FishMarketRow::FitInto(const glm::vec2& room) {
  const Arrangement arrangement = arrange(room);
  for (const auto& line : Lines) {
    for (Node* place : line->Children()) {
      auto& contents = engine::Rectangle::Of(place->Child(0));
      contents.SetLocalScale(glm::vec3(arrangement.Scale));
      // Width and height are those before scaling, so the place gets the size that the scaled
      // contents take up.
      look::SetSize(*place, contents.Width() * arrangement.Scale, contents.Height() * arrangement.Scale);
    }
  }
  look::SetSize(GetNode(), arrangement.IsScrolled ? -1 : room.x, -1);
  // Indents the second line by the starting space, so that its slots begin where those of the
  // first line do.
  Lines[1]->Find<engine::LineGroup>()->SetPadding({.Left = StartWidth * arrangement.Scale + Gap});
  Lines[1]->SetActive(arrangement.Lines > 1);
  // The new number must be stored before BeginAt, which reads it to distribute the slots.
  if (std::exchange(lines, arrangement.Lines) != arrangement.Lines) BeginAt(first);
}

engine::Ticket FishMarketRow::FadeTo(int32_t spot) {
  auto& whole = *GetNode().Find<engine::ElementGroup>();
  auto fading = engine::Sequence(whole);
  // The slots change places in the completion of the first half, when the row is invisible, so
  // that nobody sees them jump.
  fading.Append(engine::Move(engine::AlphaOf(whole), 0, {.Duration = FadeTime}).SetCompletion([this, spot] {
    BeginAt(spot);
    GetNode().FindAbove<engine::ScrollView>()->SetNormalizedPosition(engine::Horizontal, 0);
  }));
  fading.Append(engine::Move(engine::AlphaOf(whole), 1, {.Duration = FadeTime}));
  return fading.End();
}

FishMarketRow& AddFishMarketRow(Node& parent, const FishMarketPath& path) {
  Node& row = look::AddScrolledRow(parent, "Market", 0);
  auto& market = row.Add<FishMarketRow>();
  row.Add<engine::ElementGroup>();
  auto& choice = row.Add<engine::ToggleGroup>();
  choice.AllowsNone = true;
  // Must be set before the slots are added, since addSlot puts each counter into this group.
  market.Choice = choice;

  row.Find<engine::LineGroup>()->SetAlignment({0.5f, 0.5f});
  Node& column = look::AddColumn(row, "Lines", Gap);
  column.Find<engine::LineGroup>()->SetSpreads(engine::Horizontal, false);
  column.Find<engine::LineGroup>()->SetAlignment({0, 0.5f});
  for (auto& line : market.Lines) line = look::AddRow(column, "Line", Gap);
  Node& line = *market.Lines.front();
  market.StartingSpace = addCrests(addPlace(line, "StartingSpace", StartWidth), {4, 0, 0, 0});
  for (int32_t spot = 0; spot < path.PathLength(); ++spot) {
    market.Slots.emplace_back(addSlot(line, path, spot, market));
  }
  Node& repeat = addPlace(line, "Repeat", RepeatWidth);
  look::AddPicture(repeat, "Icon", "ic_repeat").SetTakesHits(false);
  market.RepeatIcon = repeat;
  // Until here all slots are in the first line. This hides the last arrow and connects the
  // counters for the keys.
  market.BeginAt(0);
  return market;
}

}  // namespace game
