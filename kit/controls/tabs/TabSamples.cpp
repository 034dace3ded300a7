/*
 * Builds sample views for three kinds of tab rows and for a picker with pages, and registers them
 * with their states. AddView takes the function that builds a view, and Add takes one that brings
 * a built view into a named state. The state functions find their controls by type below the view,
 * so they depend on what the builders put there.
 */
#include "engine/interface/LineGroup.h"
#include "engine/interface/RectangleMask.h"
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"
#include "game/windows/controls/tabs/HorizontalPicker.h"
#include "game/windows/controls/tabs/PageIndicator.h"
#include "game/windows/look/Controls.h"
#include "game/windows/samples/Samples.h"
#include "kit/controls/ControlSamples.h"
#include "kit/controls/input/SelectableHorizontalPicker.h"
#include "kit/controls/tabs/ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core.h"
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtonsToggle_core.h"
#include "kit/controls/tabs/TabHorizontalListWithExpandingButtons_core.h"
#include "kit/controls/tabs/TabsView.h"

namespace game {

using engine::Node;

namespace {

constexpr const char* Icons[] = {"ic_house", "ic_coin", "ic_ship", "ic_laurel"};

// The height is the vertical offset of the row in the view, not its size.
Node& addRow(Node& view, float height) {
  auto& place = look::AddBox(view, "Place", {800, look::ControlHeight});
  place.SetAnchoredPosition({0, height});
  return look::AddRow(place.GetNode(), "Tabs", 6);
}

/// Adds a coloured line at the lower edge of a tab.
Node& addMark(Node& tab, const char* name, const glm::vec4& color) {
  auto& mark = look::AddSurface(tab, name, color);
  // Clicks have to reach the button under the mark.
  mark.SetTakesHits(false);
  // Otherwise the tab's layout would place the mark like its other contents and override the
  // anchors.
  mark.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  mark.GetRectangle().SetAnchors({0, 0}, {1, 0});
  // The anchors span the width of the tab, so the mark is 24 narrower than it: 76 wide in a tab of
  // 100. Its height is 6.
  mark.GetRectangle().SetSizeDelta({-24, 6});
  mark.GetRectangle().SetAnchoredPosition({0, 10});
  return mark.GetNode();
}

void addFoldingTabs(Node& row) {
  auto& tabs = row.Add<TabsView>();
  for (const char* icon : Icons) {
    auto& button = look::AddButton(row, icon, "", icon);
    Node& node = button.GetNode();
    auto& tab = node.Add<TabElement>();
    // TabElement listens to this button in OnCreated, so it must be set by then.
    tab.Button = button;
    tab.LayoutElement = node.Find<engine::LayoutElement>();
    tab.FoldedImage = addMark(node, "Folded", look::FadedInk);
    tab.UnfoldedImage = addMark(node, "Unfolded", look::Terracotta);
    tabs.Tabs.emplace_back(tab);
  }
}

void addHeaderTabs(Node& row) {
  auto& tabs = row.Add<HeaderWithMoreTabs>();
  for (const char* icon : Icons) {
    auto& button = look::AddButton<ButtonTab>(row, icon, "", icon);
    auto& tab = button.GetNode().Add<HeaderTab>();
    tab.Button = button;
    tab.Tab = button.GetNode();
    // The glow starts fully transparent.
    tab.Glow =
        addMark(button.GetNode(), "Selected", ColorExtender::ModifyAlpha(look::Terracotta, 0)).Find<engine::Graphic>();
    tabs.Tabs.emplace_back(tab);
  }
  // This needs at least one tab, which the fixed list of icons provides.
  tabs.FirstSelected = tabs.Tabs.front();
}

void addExpandingTabs(Node& row) {
  auto& tabs = row.Add<TabHorizontalListWithExpandingButtons_core>();
  // Counted from 0, so this is the second tab.
  tabs.InitialyOnToggleIndex = 1;
  for (const char* icon : Icons) {
    Node& node = look::AddBox(row, icon).GetNode();
    // The toggle goes on the same node as the tab, because RelatedToggle looks for it there.
    look::FurnishButton(node.Add<CustomInteractabilityToggle_core>(), "LKey_Menu_Settings", icon);
    auto& tab = node.Add<TabHorizontalListWithExpandingButtonsToggle_core>();
    tab.LayoutElement = node.Find<engine::LayoutElement>();
    // The caption is seen only while the tab is wide.
    tab.HiddenContentHolder = node.FindChild("Caption");
    tabs.Toggles.emplace_back(tab);
  }
}

// Builds the picker without cards; addCards fills it for each sample state.
void buildPages(Node& view) {
  constexpr glm::vec2 CardSize{200, 300};
  Node& opening = look::AddBox(view, "Opening", {700, 340}).GetNode();
  opening.Add<engine::Graphic>();
  // The mask cuts off cards that lie outside the opening.
  opening.Add<engine::RectangleMask>();
  auto& scrolled = opening.Add<engine::ScrollView>();
  scrolled.SetScrollsAlong(engine::Vertical, false);
  scrolled.Edges = engine::ScrollView::Movement::Free;
  scrolled.SetContent(look::AddBox(opening, "Row", CardSize).GetNode());
  auto& dots = look::AddBox(view, "Dots", {200, 16});
  // The opening reaches down to -170 and the dots up to -192, which leaves a gap of 22.
  dots.SetAnchoredPosition({0, -200});
  auto& pages = dots.GetNode().Add<PageIndicator>();
  pages.Spacing = 10;
  pages.BuildDot = [](Node& dot) {
    engine::Rectangle::Of(dot).SetSizeDelta(glm::vec2(16));
    dot.Add<engine::PictureView>().SetPicture("glow");
  };
  auto& picker = opening.Add<HorizontalPicker>();
  picker.ScrollRect = scrolled;
  picker.PageIndicator = pages;
  picker.Spacing = 20;
  opening.Add<SelectableHorizontalPicker>();

  auto& arrows = view.Add<ScrollbarScrollingIndicatorsControllerForHorizontalPicker_core>();
  arrows.Picker = picker;
  const auto addArrow = [&](const char* name, float side) -> Node& {
    auto& arrow = look::AddPicture(view, name, "arrow").GetRectangle();
    // The opening ends at 350 on either side, so the arrows stand 40 beyond it.
    arrow.SetAnchoredPosition({side * 390, 0});
    // A side of -1 mirrors the picture, so one picture serves both directions.
    arrow.SetLocalScale({side, 1, 1});
    return arrow.GetNode();
  };
  arrows.ScrollbarLeftIndicator = addArrow("Left", -1);
  arrows.ScrollbarRightIndicator = addArrow("Right", 1);
}

// The view must already contain the picker from buildPages, as the result of the search is used
// unchecked.
void addCards(Node& view) {
  auto& picker = *view.FindBelow<HorizontalPicker>();
  for (const char* card : {"card_Farmer", "card_Mason", "card_Smith", "card_Vintner", "card_Weaver"}) {
    auto& picture = look::AddPicture(view, card, card);
    // The same size as CardSize in buildPages.
    picture.GetRectangle().SetSizeDelta({200, 300});
    look::MakeSelectable(picture.GetNode().Add<engine::Button>());
    picker.AddElement(picture.GetNode());
  }
}

}  // namespace

void AddTabSamples(Samples& samples) {
  samples.AddView("Widgets/Tabs", [](Node& view) {
    addFoldingTabs(addRow(view, 120));
    addHeaderTabs(addRow(view, 0));
    addExpandingTabs(addRow(view, -120));
  });
  samples.Add("Widgets/Tabs", "The third is open", [](Node& view) {
    // Both controls count from 0, so 2 is the third tab. The expanding row isn't touched and keeps
    // its initial tab.
    view.FindBelow<TabsView>()->ClickOnTab(2);
    view.FindBelow<HeaderWithMoreTabs>()->SetTabActiveByTabID(2);
  });
  samples.AddView("Widgets/Pages", buildPages);
  samples.Add("Widgets/Pages", "The first", addCards);
  samples.Add("Widgets/Pages", "The third", [](Node& view) {
    addCards(view);
    // The cards must be added first, or there would be no element 2 to go to. It's the Smith.
    view.FindBelow<HorizontalPicker>()->SwitchPickerToElement(2, false);
  });
}

}  // namespace game
