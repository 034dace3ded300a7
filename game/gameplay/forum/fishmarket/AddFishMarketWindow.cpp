#include "engine/interface/SameTextSize.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/forum/fishmarket/FishMarketWatch.h"
#include "game/gameplay/forum/fishmarket/MarketText.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

namespace {

constexpr glm::vec2 WindowSize{1700, 480};
constexpr float RowHeight = 146;
constexpr float SmallScreenRowHeight = 170;
constexpr float LowerMessageHeight = 66;
constexpr float MessageSize = 30;
/// The smallest font size. Descriptions are long if two forum tiles have an effect.
constexpr float SmallestMessage = 13;

engine::Label& addMessage(engine::Node& column, std::string name) {
  engine::Node& place = look::AddLayer(column, std::move(name));
  auto& text = AddMarketText(place, "Text", MessageSize, glm::vec4(0));
  text.Restyle([](engine::TextStyle& style) { style.SmallestSize = SmallestMessage; });
  return text;
}

}  // namespace

void AddFishMarketWindow(engine::Node& screen) {
  GameWindow frame(screen, "FishMarket", {}, WindowSize);
  // Signs don't share a text size, so that a single good can be shown large.
  frame.Content->Find<engine::SameTextSize>()->SwitchOn(false);
  // Arrow keys lead from stall to stall, and skip the window's buttons.
  for (auto* button : frame.View.GetNode().FindAllBelow<SelectableComponent>(engine::Search::All)) {
    button->IgnoreOnAutomaticTransitions = true;
  }

  auto& window = frame.View.GetNode().Add<FishMarketWindow>();
  window.Header = *frame.Title;
  engine::Node& column = look::AddColumn(*frame.Content, "Content", 6);
  auto& messages = column.Add<FishMarketWindowMessages>();
  messages.Upper = addMessage(column, "Rules");
  look::Stretch(*messages.Upper->GetNode().Parent(), engine::Vertical);
  engine::Node& row = look::AddLayer(column, "Row");
  row.Add<AdjustToScreen>().Adjust = [&row](const glm::vec2&, bool isSmall) {
    look::SetSize(row, -1, isSmall ? SmallScreenRowHeight : RowHeight);
  };
  window.RowPlace = row;
  messages.Lower = addMessage(column, "Message");
  look::SetSize(*messages.Lower->GetNode().Parent(), -1, LowerMessageHeight);
  window.Messages = messages;
  frame.View.GetNode().Add<FishMarketWatch>().Window = window;
  window.ViewSpecificRuleLocalizationKey = "LKey_Fishmarket Category";
}

}  // namespace game
