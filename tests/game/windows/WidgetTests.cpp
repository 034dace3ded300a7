#include "engine/interface/ScrollView.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/controls/effects/GraphicFader.h"
#include "game/windows/controls/toggles/ToggleWithSelectionGlow.h"
#include "game/windows/input/DropdownGamepadValueChanger.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

namespace {

struct WidgetTest : engine::CanvasTest {};

}  // namespace

TEST_F(WidgetTest, AButtonGrowsUnderThePointerAndFadesWhileItIsNotAvailable) {
  auto& background = add("button", {0, 0}, {50, 50});
  engine::Node& node = background.GetNode();
  auto& button = node.Add<CustomInteractabilityButton_core>();
  auto& look = node.Add<TolvarineCustomInteractabilityGraphicsChanger>();
  const auto layer = [&](std::string name) -> engine::Graphic& {
    auto& graphic = add(node, std::move(name), {0, 0}, {10, 10});
    graphic.SetTakesHits(false);
    graphic.SetAlpha(0);
    return graphic;
  };
  look.Background = background;
  look.Overlay = layer("overlay");
  look.Glow = layer("glow");
  look.Bright = layer("bright");

  for (const bool isAvailable : {true, false}) {
    button.SetCustomInteractable(isAvailable);
    EXPECT_FLOAT_EQ(look.Overlay->Alpha(), isAvailable ? 0 : 0.6f);
    EXPECT_FLOAT_EQ(background.Alpha(), isAvailable ? 1 : 0.6f);
    move({20, 20});
    wait(0.3);
    EXPECT_FLOAT_EQ(node.GetTransform().LocalScale().x, 1.08f);
    EXPECT_FLOAT_EQ(look.Glow->Alpha(), 0.74f);
    EXPECT_FLOAT_EQ(look.Bright->Alpha(), isAvailable ? 0.5f : 0.2f);
    move({300, 300});
    wait(0.3);
    EXPECT_FLOAT_EQ(node.GetTransform().LocalScale().x, 1);
    EXPECT_FLOAT_EQ(look.Glow->Alpha(), 0);
  }
  // A control that is hidden under the pointer doesn't glow when it is shown again.
  move({20, 20});
  wait(0.3);
  node.SetActive(false);
  EXPECT_FLOAT_EQ(look.Glow->Alpha(), 0);
}

TEST_F(WidgetTest, ArrowsLeadThroughALongRow) {
  const auto& place = canvas->GetNode().AddChild("place", [](engine::Node& made) {
    engine::Rectangle::Of(made).SetSizeDelta({500, 100});
    engine::Node& row = look::AddScrolledRow(made, "Goods");
    for (int good = 0; good < 10; ++good) look::SetSize(look::AddBox(row, "Good").GetNode(), 100, 100);
  });
  const auto& view = *place.FindBelow<engine::ScrollView>();
  wait(0.5);
  // The control is in the middle of the canvas of 800 x 600.
  for (const auto& [arrow, position] : {std::pair(630, 0.56f), {630, 1}, {170, 0.44f}}) {
    click({arrow, 300});
    wait(0.5);
    EXPECT_NEAR(view.NormalizedPosition().x, position, 0.01f);
  }
}

TEST_F(WidgetTest, AToggleGlowsUnderThePointerButNotWhileItIsHeld) {
  auto& toggle = add("toggle", {0, 0}, {50, 50}).GetNode().Add<ToggleWithSelectionGlow>();
  toggle.Glow = add(toggle.GetNode(), "glow", {0, 0}, {10, 10});
  toggle.Glow->SetTakesHits(false);
  toggle.Glow->SetAlpha(0);
  move({20, 20});
  wait(0.6);
  EXPECT_FLOAT_EQ(toggle.Glow->Alpha(), 0.6f);
  press({20, 20});
  EXPECT_FLOAT_EQ(toggle.Glow->Alpha(), 0);
  release({20, 20});
  EXPECT_TRUE(toggle.IsOn());
  wait(0.6);
  EXPECT_FLOAT_EQ(toggle.Glow->Alpha(), 0.6f);
}

TEST_F(WidgetTest, TabsStepThroughTheSelectedDropDown) {
  engine::Node& node = add("choice", {0, 0}, {50, 50}).GetNode();
  auto& choice = node.Add<engine::DropDown>();
  choice.SetOptions({{"first"}, {"second"}, {"third"}});
  auto& selectable = node.Add<SelectableComponentUI>();
  auto& changer = node.Add<DropdownGamepadValueChanger>();
  changer.DropDown = choice;
  changer.Selectable = selectable;
  auto& manager = PadlinkDozezInputManager::Instance();
  manager.ForceButtonDown(ActionType::NextTab);
  EXPECT_EQ(choice.Value(), 0) << "it is not selected";
  selectable.Enter(NavigationDirection::DOWN);
  manager.ForceButtonDown(ActionType::PrevTab);
  EXPECT_EQ(choice.Value(), 2);
  manager.ForceButtonDown(ActionType::NextTab);
  EXPECT_EQ(choice.Value(), 0);
}

TEST_F(WidgetTest, WhatIsShownAgainWhileItFadesOutStays) {
  auto& light = add("light", {0, 0}, {10, 10});
  auto& fader = canvas->GetNode().AddChild("fader").Add<GraphicFader>();
  fader.Add(light);
  fader.Show();
  wait(0.6);
  EXPECT_FLOAT_EQ(light.Alpha(), 0.5f);
  fader.Hide();
  wait(0.2);
  fader.Show(1);
  wait(1);
  EXPECT_FLOAT_EQ(light.Alpha(), 1);
  EXPECT_TRUE(light.GetNode().IsActive());
  fader.Hide();
  wait(1);
  EXPECT_FALSE(light.GetNode().IsActive());
}
