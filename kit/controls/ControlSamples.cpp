/*
 * Builds small views that show single controls, and registers them with the samples. A build
 * function lays out the nodes, and the samples added under the same path then act on that view,
 * for example by opening a tooltip or counting a number up. The two are tied together by node
 * names and child positions: renaming a node or changing the number of goods in a build function
 * means changing the sample that looks for it. The build functions keep no state of their own;
 * what must last is stored in the components they add.
 */
#include "kit/controls/ControlSamples.h"

#include "engine/interface/LineGroup.h"
#include "game/windows/controls/toggles/SwitchController.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"
#include "kit/controls/dragging/DragAndCollectController_core.h"
#include "kit/controls/log/DebuggerTest.h"
#include "kit/controls/numbers/ImageNumber.h"
#include "kit/controls/numbers/NumberCounter.h"
#include "kit/controls/scrolling/ScrollViewScroller.h"
#include "kit/controls/toggles/FilterToggle.h"

namespace game {

using engine::Node;

namespace {

/// Adds a row in the middle of the screen.
Node& addShelf(Node& view) {
  Node& shelf = look::AddRow(view, "Shelf", 40);
  // Anchors the contents at the middle in both directions.
  shelf.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  return shelf;
}

// Makes four buttons that differ in the side of their tooltip. Their names are what explain
// searches for, so they have to match the names given in AddControlSamples.
void buildTooltips(Node& view) {
  Node& shelf = addShelf(view);
  for (const auto& [name, side] :
       {std::pair("Above", TooltipTriggerBase::Pivot::Up), std::pair("Right", TooltipTriggerBase::Pivot::Right),
        std::pair("Below", TooltipTriggerBase::Pivot::Bottom), std::pair("Left", TooltipTriggerBase::Pivot::Left)}) {
    auto& trigger = look::AddIconButton(shelf, name, "ic_help").GetNode().Add<TextTooltipTrigger>();
    trigger.TooltipPinnedPivot = side;
  }
}

// Expects a view made by buildTooltips. The shelf, the button and its trigger are used without a
// check, so a misspelt name would dereference null.
void explain(Node& view, std::string_view name, std::string_view key) {
  auto& trigger = *view.FindChild("Shelf")->FindChild(name)->Find<TextTooltipTrigger>();
  // The text has to be set before the tooltip is shown.
  trigger.SetLocalizationKey(std::string(key));
  trigger.Show();
}

Node& addNumber(Node& parent, float size) {
  // Enough digits for the 1234 that the sample counts up to.
  constexpr int Places = 4;
  Node& row = look::AddRow(parent, "Number", 2);
  // The row leaves width and height to the digits, whose size comes from the ImageNumber.
  row.Find<engine::HorizontalGroup>()->SetControlsSize(engine::Horizontal, false);
  row.Find<engine::HorizontalGroup>()->SetControlsSize(engine::Vertical, false);
  auto& number = row.Add<ImageNumber>();
  number.SetDefaultTextSize(size);
  for (int place = 0; place < Places; ++place) {
    number.NumberImages.emplace_back(look::AddPicture(row, "Digit", "num_white_0"));
  }
  return row;
}

void buildNumbers(Node& view) {
  Node& shelf = addShelf(view);
  // The same number at two sizes, to compare how the digits scale.
  for (const float size : {30.f, 60.f}) {
    Node& number = addNumber(shelf, size);
    number.Add<NumberCounter>().ImageNumber = number.Find<ImageNumber>();
  }
  auto& text = look::AddTitle(shelf, "Letters");
  text.SetColor(look::Parchment);
  // This counter writes to a label, while the two above drive pictures of digits.
  text.GetNode().Add<NumberCounter>().Text = text;
}

void buildScrolledRow(Node& view) {
  // Narrower than its contents on purpose: ten goods of 80 take at least 800, and the place has
  // 500, so there is something to scroll.
  Node& place = look::AddBox(view, "Place", {500, 100}).GetNode();
  Node& row = look::AddScrolledRow(place, "Goods", 8);
  for (int index = 0; index < 10; ++index) {
    // Even positions show cloth and odd ones wine, so neighbours can be told apart while the row
    // moves.
    look::SetSize(look::AddPicture(row, "Good", index % 2 ? "ic_good_wine" : "ic_good_cloth").GetNode(), 80, 80);
  }
  // The scroll view lies above the row of goods in the tree, so it is searched upwards from there.
  view.Add<ScrollViewScroller>().ScrollView = row.FindAbove<engine::ScrollView>();
}

void buildSwitches(Node& view) {
  Node& shelf = addShelf(view);
  auto& control = shelf.Add<SwitchController>();
  // Each icon's name also serves as the name of its button.
  for (const char* icon : {"view_topdown", "view_perspective"}) {
    auto& button = look::AddButton(shelf, icon, "", icon);
    auto& item = button.GetNode().Add<SwitchItem>();
    item.Button = button;
    control.SwitchItems.emplace_back(item);
  }
  // The filter stands on the same shelf but isn't among the switch's items, so it works
  // independently of them.
  auto& button = look::AddButton(shelf, "Filter", "LKey_Settings_Change");
  auto& filter = button.GetNode().Add<FilterToggle>();
  filter.PositiveStateImage = look::AddPicture(button.GetNode(), "Positive", "ic_plus");
  filter.NegativeStateImage = look::AddPicture(button.GetNode(), "Negative", "ic_minus");
}

void buildDraggables(Node& view) {
  Node& shelf = addShelf(view);
  shelf.Add<DragAndCollectController_core>();
  for (const char* good : {"ic_good_brick", "ic_good_food", "ic_good_tool", "ic_good_wine", "ic_good_cloth"}) {
    Node& place = look::AddLayer(shelf, good);
    // Gives the place something that can be hit, since the picture inside takes no hits.
    place.Add<engine::Graphic>();
    look::SetSize(place, 90, 90);
    auto& picture = look::AddPicture(place, "Picture", good);
    picture.GetRectangle().Stretch();
    picture.SetTakesHits(false);
    auto& draggable = place.Add<DraggableUIElement_core>();
    // Only the picture represents the good; the place itself keeps its position in the row.
    draggable.VisualRepresentation = picture.GetNode();
    draggable.ScaleChangeMultiplier = 1.2f;
    // Captures the pointer by value, because the loop variable is gone when a copy is built. The
    // name itself is a string literal and lasts as long as the program.
    draggable.BuildCopy = [good](Node& copy) {
      // The copy gets the 90 by 90 of the place, as the stretched picture has no fixed size to
      // take over.
      engine::Rectangle::Of(copy).SetSizeDelta({90, 90});
      copy.Add<engine::PictureView>().SetPicture(good);
    };
  }
}

void buildLog(Node& view) {
  constexpr glm::vec2 Size{700, 300};
  constexpr float Margin = 12;
  // Anchors and pivot share one corner, so the position is the distance from that corner and
  // doesn't depend on the size of the parent.
  const auto toCorner = [](engine::Rectangle& rectangle, float height) {
    rectangle.SetAnchors({0, 0}, {0, 0});
    rectangle.SetPivot({0, 0});
    rectangle.SetAnchoredPosition({Margin, height});
  };
  auto& debugger = look::AddLayer(view, "Debugger").Add<DebuggerTest>();
  auto& button = look::AddIconButton(debugger.GetNode(), "Toggle", "ic_info");
  button.GetRectangle().SetSizeDelta(glm::vec2(look::ControlHeight));
  toCorner(button.GetRectangle(), Margin);
  debugger.Button = button;

  engine::Rectangle& panel = look::AddPanel(debugger.GetNode(), "Content", Size);
  // Leaves one margin between button and panel: the button covers 12 to ControlHeight + 12, and
  // the panel begins at ControlHeight + 24.
  toCorner(panel, look::ControlHeight + 2 * Margin);
  debugger.Content = panel.GetNode();
  debugger.DebugLogsContent = look::AddScrolledPage(look::AddLayer(panel.GetNode(), "Lines", glm::vec4(24)), "Page");
  // Supplies the look of a line; the component gets an empty node and leaves font, size and colour
  // to this function.
  debugger.BuildDebugLog = [](Node& line) {
    auto& text = line.Add<engine::Label>();
    text.SetStyle({.Font = "Reading", .Size = look::SmallTextSize, .Alignment = engine::TextAlignment::UpperLeft});
    text.SetColor(look::Ink);
  };
}

}  // namespace

void AddControlSamples(Samples& samples) {
  constexpr std::string_view Tooltips = "Widgets/Tooltips";
  samples.AddView(std::string(Tooltips), buildTooltips);
  samples.Add(Tooltips, "Short, above", [](Node& view) { explain(view, "Above", "LKey_Menu_Settings"); });
  samples.Add(Tooltips, "Middling, on the right",
              [](Node& view) { explain(view, "Right", "LKey_ChenageModeConfirmation"); });
  samples.Add(Tooltips, "Long, below", [](Node& view) { explain(view, "Below", "LKey_OldSaveFiles_Update"); });

  constexpr std::string_view Numbers = "Widgets/Numbers";
  samples.AddView(std::string(Numbers), buildNumbers);
  samples.Add(Numbers, "Counted up to 1234", [](Node& view) {
    // Reaches all three counters, the two with pictures and the one with letters, so they can be
    // compared at the same value.
    for (auto* counter : view.FindAllBelow<NumberCounter>()) counter->ChangeNumber(1234);
  });

  constexpr std::string_view Row = "Widgets/Scrolled row";
  samples.AddView(std::string(Row), buildScrolledRow);
  // Has no action of its own, so it shows the row as it was built.
  samples.Add(Row, "At its beginning");
  samples.Add(Row, "In the middle", [](Node& view) {
    auto& scroller = *view.Find<ScrollViewScroller>();
    const Node& goods = scroller.ScrollView->Content()->GetNode();
    // Children 4 and 5 are the middle pair of the ten goods, with four on either side. Another
    // number of goods in buildScrolledRow needs other indices here.
    scroller.ScrollToCenterOfElementsHorizontaly({&goods.Child(4), &goods.Child(5)});
  });

  samples.AddView("Widgets/Switches", buildSwitches);
  AddButtonSamples(samples);
  AddTextSamples(samples);
  AddTabSamples(samples);
  AddFoldingSamples(samples);
  AddNotEnoughSpaceSamples(samples);
  samples.AddView("Widgets/Goods to drag", buildDraggables);

  constexpr std::string_view Log = "Widgets/Log for developers";
  samples.AddView(std::string(Log), buildLog);
  // Ignores the view, because AddLog is static and needs no particular DebuggerTest.
  samples.Add(Log, "Some lines", [](Node&) {
    for (const char* line : {"A ship leaves Ostia.", "It carries wine.", "It is back."}) DebuggerTest::AddLog(line);
  });
}

}  // namespace game
