#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/goods/trade/TradeController.h"
#include "game/gameplay/goods/trade/TradeParts.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Tabs.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

using engine::Node;
using namespace trade;

namespace {

constexpr glm::vec2 WindowSize{1000, 560};
/// Without a note above them.
constexpr float ContentsHeight = 446;
constexpr glm::vec2 GoodSize{150, 148};
constexpr float LowestGoods = 84;
constexpr float GoodSpacing = 14;
constexpr float GoodsWidth = (GoodSize.x + GoodSpacing) * std::size(MarketGoods) - GoodSpacing;
constexpr float TradeHeight = look::ControlHeight;
/// Two lines fit into it. On phones one has to do.
constexpr float NoteHeight = 54;
constexpr float LowestNote = 28;
/// Its letters stay clear when the good pales.
constexpr glm::vec4 BadgeShade{0.8f, 0.8f, 0.8f, 1};
constexpr float LineGap = 14;
constexpr float SmallLineGap = 6;
/// Between what is traded and what the player has then.
constexpr float MeansGap = 28;
constexpr float SmallMeansGap = 12;
constexpr float MeansHeight = 32;
constexpr float DirectionWidth = 260;
constexpr float TradedGoodSize = 56;
/// Between the directions.
constexpr float DirectionGap = 20;
/// The buttons for more and fewer stay where they are, however many goods stand between them. All together is as wide
/// as the directions above it.
constexpr float TradedWidth = 232;
constexpr float CountGap = 8;
constexpr float ResultWidth = 2 * DirectionWidth + DirectionGap - TradedWidth - 2 * look::ControlHeight - 3 * CountGap;
constexpr float ResultSize = 40;
constexpr float RibbonHeight = 28;
/// It lies so far over the good.
constexpr float RibbonOverlap = 14;

void addGoods(Node& column, TradeController& window) {
  Node& row = AddMiddleRow(column, "Goods", GoodSpacing, GoodSize.y);
  window.MainContent = row;
  // What the trade is about fits below it on phones, too.
  row.Find<engine::LayoutElement>()->Set(engine::Vertical, {LowestGoods, GoodSize.y, 0});
  for (const GoodType good : MarketGoods) {
    auto& toggle = AddGoodToggle(row, "Good", GoodSize);
    toggle.SetGood({good, 1});
    window.Goods.emplace_back(toggle);
  }
  // Between the good and its price.
  auto& price = window.Goods.front()->Price->GetNode();
  Node& place = look::AddBox(*price.Parent(), "FirstFree").GetNode();
  place.SetIndex(price.Index());
  look::SetSize(place, -1, RibbonHeight - RibbonOverlap);
  auto& badge = look::AddPicture(place, "Ribbon", "button_laurel");
  badge.GetRectangle().Stretch({0, 0, 0, -RibbonOverlap});
  badge.SetKeepsAspect(false);
  badge.SetColor(BadgeShade);
  badge.SetTakesHits(false);
  auto& text = look::AddText(badge.GetNode(), "Text", "LKey_FirstGoodFree", look::SmallTextSize);
  text.GetRectangle().Stretch(glm::vec4(4));
  text.SetColor(look::Parchment);
  text.Restyle([](engine::TextStyle& style) {
    style.LargestSize = style.Size;
    style.SmallestSize = 10;
  });
  window.FirstBrickFreeBadge = place;
}

CustomInteractabilityButton_core& addDirection(Node& row, std::string_view key, std::string_view icon) {
  auto& button = look::AddButton(row, std::string(key), key, icon);
  look::SetLargestSize(button.GetNode(), DirectionWidth, look::ControlHeight);
  return button;
}

void addTrade(Node& column, TradeController& window) {
  Node& buttons = AddMiddleRow(column, "Buttons", DirectionGap, look::ControlHeight);
  window.Buttons = buttons;
  window.SellButton = addDirection(buttons, "LKey_Sell", "ic_storage_sell");
  window.BuyButton = addDirection(buttons, "LKey_Buy", "ic_storage_buy");
  // Keys end there: what is farther aside are goods of the row above, which would change the trade.
  const auto endAt = [](const engine::Button& button, NavigationDirection direction) {
    auto& selectable = *button.GetNode().Find<SelectableComponentUI>();
    selectable.SetSelectableInDirection(direction, &selectable);
  };
  endAt(*window.SellButton, NavigationDirection::LEFT);
  endAt(*window.BuyButton, NavigationDirection::RIGHT);
  window.SellLine = look::AddTabLine(window.SellButton->GetNode()).GetNode();
  window.BuyLine = look::AddTabLine(window.BuyButton->GetNode()).GetNode();

  // The buttons keep their places, whatever is below or beside them: several presses follow each other.
  Node& below = look::AddColumn(column, "Below");
  auto& lines = *below.Find<engine::VerticalGroup>();
  lines.SetAlignment({0.5f, 0});
  Node& middle = AddMiddleRow(below, "Middle", 0, TradeHeight);
  window.SellOrBuyContent = middle;
  window.Means = AddLine(below, "Means");
  auto& edge = look::AddSurface(window.Means->GetNode(), "Edge", ColorExtender::ModifyAlpha(look::Ink, 0.25f));
  edge.SetTakesHits(false);
  edge.GetRectangle().SetAnchors({0, 1}, {1, 1});
  edge.GetRectangle().SetSizeDelta({0, 2});
  // What is traded, and at the bottom what the player has then. Before he chooses, the first is empty.
  below.Add<AdjustToScreen>().Adjust = [&below, &lines, &edge](const glm::vec2&, bool isSmall) {
    const float gap = isSmall ? SmallMeansGap : MeansGap;
    lines.SetSpacing(gap);
    look::SetSize(below, -1, TradeHeight + gap + MeansHeight);
    edge.GetRectangle().SetAnchoredPosition({0, gap / 2});
  };
  Node& count = look::AddRow(middle, "Count", CountGap);
  count.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  look::SetLargestSize(count, GoodsWidth, TradeHeight);
  window.MinusButton = look::AddIconButton(count, "Minus", "ic_minus");
  Node& traded = AddMiddleRow(count, "Traded", 6, TradeHeight);
  auto& ground = look::AddPicture(traded, "Ground", "field");
  ground.SetKeepsAspect(false);
  ground.GetRectangle().Stretch();
  ground.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  window.CountGround = ground.GetNode();
  look::SetSize(traded, TradedWidth, TradeHeight);
  window.TradedGoods = AddGoodsGroup(traded, "TradedGoods", TradedGoodSize, 146);
  window.TradedSalt = AddGoodsGroup(traded, "TradedSalt", TradedGoodSize, 66);
  window.PlusButton = look::AddIconButton(count, "Plus", "ic_plus");
  auto& result = look::AddText(count, "Result", "", ResultSize);
  result.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  look::SetSize(result.GetNode(), ResultWidth, TradeHeight);
  window.Result = result;
}

}  // namespace

void AddTradeWindow(Node& screen) {
  GameWindow frame(screen, "Trade", {}, WindowSize);
  auto& window = frame.View.GetNode().Add<TradeController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Goods Category";
  window.Header = *frame.Title;

  Node& column = look::AddColumn(*frame.Content, "Content", LineGap);
  auto& lines = *column.Find<engine::VerticalGroup>();
  lines.SetAlignment({0.5f, 0.5f});
  column.Add<AdjustToScreen>().Adjust = [&lines, &window](const glm::vec2&, bool isSmall) {
    window.FitToScreen(isSmall);
    lines.SetSpacing(isSmall ? SmallLineGap : LineGap);
  };
  auto& note = AddLine(column, "Note");
  note.GetNode().Find<engine::LayoutElement>()->Set(engine::Vertical, {LowestNote, NoteHeight, 0});
  note.Restyle([](engine::TextStyle& style) { style.Size = style.LargestSize = look::SmallTextSize; });
  window.AdditionalDescription = note;
  window.SextusDescription = AddSextusDescription(column);
  look::SetSize(window.SextusDescription->GetNode(), -1, LowestNote);
  window.Instruction = AddLine(column, "Instruction");
  window.Question = window.Instruction;
  addGoods(column, window);
  addTrade(column, window);
  for (auto* selectable : column.FindAllBelow<SelectableComponentUI>(engine::Search::All)) {
    selectable->PassedWhenUnavailable = true;
  }
  // The goods below are nearer.
  frame.View.HelpButton->GetNode().Find<SelectableComponentUI>()->Connect(
      NavigationDirection::RIGHT, *frame.View.CloseButton->GetNode().Find<SelectableComponentUI>());
  frame.FitHeight([&window](const glm::vec2&) {
    const bool hasNote =
        window.AdditionalDescription->GetNode().IsSwitchedOn() || window.SextusDescription->GetNode().IsSwitchedOn();
    float height = ContentsHeight + (hasNote ? NoteHeight : 0);
    if (!window.MainContent->IsSwitchedOn()) height -= GoodSize.y + LineGap;
    if (!window.Buttons->IsSwitchedOn()) height -= look::ControlHeight + LineGap;
    return height;
  });
}

}  // namespace game
