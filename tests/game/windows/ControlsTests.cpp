/*
 * Drives the window controls through simulated clicks, drags and keys on a canvas, and checks the
 * state and the look that follow. Most controls are put together by hand, with the references
 * between them set before the first input arrives. Where a movement has to end, scene time passes
 * before the result is compared with a calculated place.
 */
#include "../../engine/interface/CanvasTest.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/CustomInteractabilityGraphicsChangers.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"
#include "game/windows/controls/scrolling/ScrollRectAutoScroll_core.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"
#include "game/windows/controls/tabs/HorizontalPicker.h"
#include "game/windows/controls/tabs/PageIndicator.h"
#include "game/windows/controls/toggles/ToggleWithCustomInteractability_core.h"

using namespace game;
using engine::ControlState;
using engine::Node;

namespace {

struct ControlsTest : engine::CanvasTest {
  template <typename T>
  T& control(std::string name, const glm::vec2& place, const glm::vec2& size = {50, 50}) {
    return add(std::move(name), place, size).GetNode().template Add<T>();
  }
};

}  // namespace

TEST_F(ControlsTest, WhatIsNotAvailableLooksSoAndStillTellsOfClicks) {
  auto& button = control<CustomInteractabilityButton_core>("button", {0, 0});
  button.GetNode().Add<DefaultCustomInteractabilityGraphicsChanger_core>();
  auto& label = add(button.GetNode(), "label", {0, 0}, {10, 10});
  engine::ControlColors colors;
  colors.Disabled = {0, 0, 0, 1};
  colors.FadeTime = 0;
  button.SetColors(colors);
  std::vector<bool> changes;
  int clicks = 0;
  button.Listen(button.OnCustomInteractabilityChanged, [&](bool value) { changes.push_back(value); });
  button.Listen(button.Clicked, [&] { ++clicks; });

  button.SetCustomInteractable(false);
  // The same value again must not be reported, so the list below holds a single entry.
  button.SetCustomInteractable(false);
  EXPECT_THAT(changes, testing::ElementsAre(false));
  EXPECT_EQ(label.Tint(), colors.Disabled);
  click({20, 20});
  EXPECT_EQ(clicks, 1);
  // The click still selects the button, but the colour of the disabled state wins over that of the
  // selected one.
  EXPECT_EQ(button.CustomSelectionState(), ControlState::Selected);
  EXPECT_EQ(label.Tint(), colors.Disabled);
  button.SetCustomInteractable(true);
  EXPECT_EQ(label.Tint(), glm::vec4(1));
}

TEST_F(ControlsTest, AToggleThatIsNotAvailableKeepsItsValue) {
  auto& toggle = control<CustomInteractabilityToggle_core>("toggle", {0, 0});
  auto& other = control<ToggleWithCustomInteractability_core>("other", {100, 0});
  auto& label = add(other.GetNode(), "label", {0, 0}, {10, 10});
  engine::ControlColors colors;
  colors.FadeTime = 0;
  other.SetColors(colors);
  other.RefreshGraphics();
  int clicks = 0;
  toggle.Listen(toggle.OnToggleClicked, [&] { ++clicks; });
  other.Listen(other.OnToggleClicked,
               [&](ToggleWithCustomInteractability_core& sender) { clicks += &sender == &other; });
  click({20, 20});
  click({120, 20});
  EXPECT_TRUE(toggle.IsOn() && other.IsOn());
  toggle.SetCustomInteractable(false);
  other.SetCustomInteractable(false);
  click({20, 20});
  click({120, 20});
  EXPECT_TRUE(toggle.IsOn() && other.IsOn());
  // Two clicks on each of two toggles make 4. The second pair is counted although it changed
  // neither value.
  EXPECT_EQ(clicks, 4);

  EXPECT_EQ(label.Tint(), colors.Disabled);
  other.SetCustomInteractable(true);
  // Available in the custom sense but disabled as a plain control: this colours the target and
  // leaves the label alone.
  other.SetInteractable(false);
  EXPECT_EQ(other.Target()->Tint(), colors.Disabled);
  EXPECT_NE(label.Tint(), colors.Disabled) << "the target alone shows that";
}

TEST_F(ControlsTest, APickerCentresItsCurrentElement) {
  auto& view = add("view", {200, 0}, {400, 100});
  auto& row = add(view.GetNode(), "row", {0, 0}, {1000, 100}).GetRectangle();
  row.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  row.SetPivot({0.5f, 0.5f});
  // With the row centred in the view, its offset is minus the distance of the current element from
  // the first.
  row.SetAnchoredPosition({0, 0});
  auto& scroll = view.GetNode().Add<engine::ScrollView>();
  scroll.SetContent(row.GetNode());
  scroll.Edges = engine::ScrollView::Movement::Free;
  auto& picker = view.GetNode().Add<HorizontalPicker>();
  picker.ScrollRect = scroll;
  picker.Spacing = 20;
  auto& pages = add("pages", {0, 300}, {100, 10}).GetNode().Add<PageIndicator>();
  pages.BuildDot = [](Node& dot) {
    engine::Rectangle::Of(dot).SetSizeDelta({10, 10});
    dot.Add<engine::Graphic>();
  };
  picker.PageIndicator = pages;
  for (int count = 0; count < 3; ++count) {
    Node& element = scene.AddRoot("element");
    engine::Rectangle::Of(element).SetSizeDelta({100, 100});
    picker.AddElement(element);
  }
  EXPECT_EQ(pages.NumberOfPages(), 3);

  strike(SDL_SCANCODE_RIGHT);
  strike(SDL_SCANCODE_RIGHT);
  // A third press at the last of three elements changes nothing.
  strike(SDL_SCANCODE_RIGHT);
  EXPECT_EQ(picker.CurrentElementID(), 2);
  EXPECT_EQ(pages.ActivePageId(), 2);
  wait(3);
  // Elements 100 wide with a spacing of 20 are 120 apart, so centring element 2 moves the row by 2
  // * 120 = 240 to the left.
  EXPECT_FLOAT_EQ(row.AnchoredPosition().x, -240);
  EXPECT_FLOAT_EQ(picker.CurrentElement()->GetTransform().LocalScale().x, 1);
  picker.RemoveElement(2, true);
  EXPECT_NE(picker.CurrentElement(), nullptr);
  wait(3);
  EXPECT_EQ(picker.CurrentElementID(), 1);
  EXPECT_FLOAT_EQ(row.AnchoredPosition().x, -120);

  press({400, 50});
  move({430, 50});
  // Dragging 520 - 400 = 120 to the right is one step, back to element 0.
  move({520, 50});
  release({520, 50});
  wait(3);
  EXPECT_EQ(picker.CurrentElementID(), 0);
  EXPECT_FLOAT_EQ(row.AnchoredPosition().x, 0);
  engine::Rectangle::Of(*picker.CurrentElement()).SetSizeDelta({60, 100});
  picker.SwitchPickerToElement(1, false);
  picker.RearrangePositions();
  wait(3);
  // Half of 60, the spacing and half of 100 make 30 + 20 + 50 = 100.
  EXPECT_FLOAT_EQ(row.AnchoredPosition().x, -100);
  picker.RemoveElement(0, true);
  // The remaining element has moved to index 0 by now.
  picker.RemoveElement(0, true);
  wait(0.1);
  EXPECT_EQ(picker.CurrentElement(), nullptr);
}

TEST_F(ControlsTest, AHeaderHasOneSelectedTab) {
  auto& header = scene.AddRoot("header");
  // Inactive until its tabs and the first selected one are known, as that tab must be selected
  // once the header is active.
  header.SetActive(false);
  auto& tabs = header.Add<HeaderWithMoreTabs>();
  for (const float x : {0.f, 100.f}) {
    auto& button = control<ButtonTab>("tab", {x, 0});
    button.GetNode().SetActive(false);
    auto& tab = button.GetNode().Add<HeaderTab>();
    tab.Button = button;
    button.GetNode().SetActive(true);
    tabs.Tabs.emplace_back(tab);
  }
  tabs.FirstSelected = tabs.Tabs[0];
  header.SetActive(true);
  EXPECT_TRUE(tabs.Tabs[0]->IsSelected());
  click({120, 20});
  EXPECT_TRUE(tabs.Tabs[1]->IsSelected() && !tabs.Tabs[0]->IsSelected());
  click({120, 20});
  EXPECT_TRUE(tabs.Tabs[1]->IsSelected());
  // Asking for 2 with two tabs must not hinder the next choice, where 0 is the first tab.
  tabs.SetTabActiveByTabID(2);
  tabs.SetTabActiveByTabID(0);
  EXPECT_EQ(tabs.CurrentSelected(), tabs.Tabs[0].Get());
}

TEST_F(ControlsTest, AScrollViewShowsWhatIsAskedFor) {
  auto& view = add("view", {0, 0}, {100, 400});
  auto& content = add(view.GetNode(), "content", {0, 0}, {100, 1000});
  auto& item = add(content.GetNode(), "item", {0, 480}, {100, 40}).GetRectangle();
  auto& scroll = view.GetNode().Add<engine::ScrollView>();
  scroll.SetContent(content.GetNode());
  auto& showing = view.GetNode().Add<ScrollRectEnsureVisible>();
  scroll.SetNormalizedPosition({0, 1});
  showing.CenterOnItem(item);
  // The middle of the item is at 480 + 20 = 500 from the bottom. A view of 400 around it starts at
  // 300, which is half of the 1000 - 400 = 600 that can be scrolled.
  EXPECT_FLOAT_EQ(scroll.NormalizedPosition().y, 0.5f);
  showing.CenterOnItem(item, EnsureVisibleType::UP);
  // Now the upper edges meet: 480 + 40 - 400 = 120.
  EXPECT_FLOAT_EQ(scroll.NormalizedPosition().y, 120.f / 600);
  item.SetAnchoredPosition({0, 960});
  showing.CenterOnItem(item);
  // Centring would need 980 - 200 = 780, which is limited to 600.
  EXPECT_FLOAT_EQ(scroll.NormalizedPosition().y, 1);

  auto& automatic = scene.AddRoot("automatic").Add<ScrollRectAutoScroll_core>();
  automatic.ScrollRect = scroll;
  automatic.ScrollSpeed = 0.1f;
  wait(1);
  // Scrolling starts after a rest of about a second and then covers 0.1 of the range in the next.
  EXPECT_FLOAT_EQ(scroll.NormalizedPosition().y, 1);
  wait(1);
  EXPECT_NEAR(scroll.NormalizedPosition().y, 0.9f, 0.02f);
  // A press outside the view holds the scrolling too, and half a second after the release it still
  // rests.
  press({700, 500});
  const float position = scroll.NormalizedPosition().y;
  wait(1);
  release({700, 500});
  wait(0.5);
  EXPECT_FLOAT_EQ(scroll.NormalizedPosition().y, position);
}

TEST_F(ControlsTest, ABackgroundCoversItsWindow) {
  auto& window = add("window", {0, 0}, {800, 600});
  auto& image = add("image", {0, 0}, {160, 90});
  auto& adjuster = window.GetNode().Add<WindowRatioAdjuster_core>();
  adjuster.ImageToAdjust = image.GetNode();
  adjuster.WindowCanvas = window.GetNode();
  scene.RunFrame(0.01);
  // The larger of 800 / 160 = 5 and 600 / 90 = 6.67 is used, so that no part of the window stays
  // bare. At a width of 1600, the first becomes 10 and wins.
  EXPECT_FLOAT_EQ(image.GetTransform().LocalScale().x, 600.f / 90);
  window.GetRectangle().SetWidth(1600);
  scene.RunFrame(0.01);
  EXPECT_FLOAT_EQ(image.GetTransform().LocalScale().x, 10);
}

TEST_F(ControlsTest, AConfirmButtonSaysWhatItDoes) {
  using enum LocalizationHelper_core::ConfirmButtonTextType;
  auto& label = control<engine::Label>("label", {0, 0});
  auto& setup = scene.AddRoot("setup").Add<ConfirmButtonSetup>();
  setup.ConfirmButtonText = label;
  setup.StringFormatType = StringFormatType::Upper;
  // The label and the format must be set by now, because Setup writes the formatted text.
  setup.Setup(Join);
  EXPECT_EQ(label.Text(), "JOIN");
  setup.Setup(CreateRoom);
  EXPECT_EQ(label.Text(), "JOIN");
}
