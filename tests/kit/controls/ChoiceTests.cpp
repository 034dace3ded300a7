/*
 * Tests controls that choose among several things: tabs, a switch, an object pool and the stepping
 * of an analog stick. The tabs and the switch are built in code on the canvas and then called
 * directly, without pointer or gamepad events. The tabs lie in a HorizontalGroup, so widths runs a
 * frame before it measures them. The stick needs no scene, as its time is the step passed with
 * each call.
 */
#include <fmt/format.h>

#include "engine/interface/LineGroup.h"
#include "game/windows/controls/toggles/SwitchController.h"
#include "game/windows/look/Controls.h"
#include "kit/controls/input/AnalogStickInputManager_Core.h"
#include "kit/controls/pools/ObjectPooler_Core.h"
#include "kit/controls/tabs/TabsView.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;
using engine::Node;
using testing::ElementsAre;

namespace {

struct ChoiceTest : engine::CanvasTest {};

/// Four tabs in a row, 800 wide.
struct TabsTest : ChoiceTest {
  TabsView* view = nullptr;

  TabsTest() {
    canvas->GetNode().AddChild("tabs", [this](Node& row) {
      engine::Rectangle::Of(row).Stretch();
      row.Add<engine::HorizontalGroup>();
      view = &row.Add<TabsView>();
      for (int index = 0; index < 4; ++index) {
        Node& node = look::AddLayer(row, std::to_string(index));
        auto& tab = node.Add<TabElement>();
        tab.Button = node.Add<engine::Button>();
        tab.LayoutElement = node.Add<engine::LayoutElement>();
        tab.FoldedImage = node.AddChild("folded");
        tab.UnfoldedImage = node.AddChild("unfolded");
        view->Tabs.emplace_back(tab);
      }
    });
  }
  std::vector<float> widths() {
    scene.RunFrame(0.01);
    std::vector<float> found;
    for (const auto& tab : view->Tabs) {
      if (tab->GetNode().IsActive()) found.push_back(engine::Rectangle::Of(tab->GetNode()).Width());
    }
    return found;
  }
};

}  // namespace

TEST_F(TabsTest, ManyTabsMakeRoomForTheOpenOne) {
  view->ClickOnTab(1);
  // The open tab gets 220 and the other three share the rest: (800 - 220) / 3 = 193.3.
  EXPECT_THAT(widths(), ElementsAre(testing::FloatNear(193.3f, 0.1f), 220, testing::_, testing::_));
  view->Tabs[3]->GetNode().SetActive(false);
  view->ClickOnTab(2);
  // Three visible tabs get 800 / 3 = 266.7 each. That is more than 220, so the open one needs no
  // extra room.
  EXPECT_THAT(widths(), testing::Each(testing::FloatNear(266.6f, 0.1f)));

  view->onControllerButtonDown(ActionType::NextTab);
  EXPECT_EQ(view->CurrentTabId(), 0) << "the hidden one is left out";
  view->onControllerButtonDown(ActionType::PrevTab);
  EXPECT_EQ(view->CurrentTabId(), 2);
  // When the open tab becomes unavailable, no neighbour takes its place, and -1 says that none is
  // open.
  view->SetTabAvailable(2, false);
  EXPECT_EQ(view->CurrentTabId(), -1);
}

TEST_F(ChoiceTest, OneItemOfASwitchIsAlwaysChosen) {
  // With two items, a click on the chosen one or a submit chooses the other one. With three, neither has an effect.
  const std::pair<int, std::string> cases[] = {{2, "+0 -0 +1 -1 +0 -0 +1 "}, {3, "+0 -0 +1 "}};
  for (const auto& [count, expected] : cases) {
    std::string heard;
    SwitchController* control = nullptr;
    canvas->GetNode().AddChild("switch", [&](Node& node) {
      control = &node.Add<SwitchController>();
      for (int index = 0; index < count; ++index) {
        auto& item = node.AddChild(std::to_string(index)).Add<SwitchItem>();
        item.Listen(item.OnSwitchEnable, [&heard, index] { heard += fmt::format("+{} ", index); });
        item.Listen(item.OnSwitchDisable, [&heard, index] { heard += fmt::format("-{} ", index); });
        control->SwitchItems.emplace_back(item);
      }
    });
    // The setup gives +0. With two items the click then adds -0 +1, the submit -1 +0 and SetItem
    // -0 +1. With three, SetItem alone adds -0 +1.
    control->ChangeSwitched(*control->SwitchItems[0]);
    control->OnSubmitted();
    control->SetItem(*control->SwitchItems[1]);
    EXPECT_EQ(heard, expected);
  }
}

TEST_F(ChoiceTest, APoolGivesBackWhatWasReturned) {
  ObjectPooler_Core<engine::Graphic> pool(canvas->GetNode(), [](Node& node) { node.Add<engine::Graphic>(); });
  auto& first = pool.Get();
  auto& second = pool.Get();
  EXPECT_NE(&first, &second);
  pool.Return(first);
  EXPECT_EQ(&pool.PoolObject(), &first);
  EXPECT_FALSE(first.GetNode().IsActive()) << "it is set up before it is seen";
  second.GetNode().DestroyNow();
  // PoolObject left the object inactive, so it still counts as free and Get hands out the same
  // one.
  EXPECT_EQ(&pool.Get(), &first);
  EXPECT_NE(&pool.Get(), &second);
}

TEST(AnalogStickTests, AHeldStickStepsFasterAndFaster) {
  AnalogStickInputManager_Core stick;
  std::vector<int> steps;
  for (int frame = 0; frame < 120; ++frame) {
    if (stick.CalculateCurrentNavigationDirection({1, 0.2f}, 0.01) == NavigationDirection::RIGHT)
      steps.push_back(frame);
  }
  // The gaps are 30, 25, 20, 15, 10 and 10 frames: the wait begins at 0.3 seconds and shrinks by
  // 0.05 with each step until it stays at 0.1.
  EXPECT_THAT(steps, ElementsAre(0, 30, 55, 75, 90, 100, 110));
  // On an exact diagonal the vertical axis wins.
  EXPECT_EQ(stick.CalculateCurrentNavigationDirection({0.5f, 0.5f}, 0.01), NavigationDirection::UP);
  EXPECT_EQ(stick.CalculateCurrentNavigationDirection({0.05f, 0.05f}, 0.01), NavigationDirection::INVALID);
  EXPECT_EQ(stick.CalculateCurrentNavigationDirection({-0.5f, 0}, 0.01), NavigationDirection::LEFT);
}
