/*
 * Tests the collecting of several elements with one drag. A press on a coin and a move beyond a
 * small tolerance start the drag, which shows a copy named Dragged under the canvas, filled by
 * BuildCopy. Coins met on the way join it. The release reports them together through
 * OnObjectsDropped, and the fixture gathers their names in dropped.
 */
#include "kit/controls/dragging/DragAndCollectController_core.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

namespace {

// The part of the dragged copy that notes the amounts it is told. The list is static because the
// copy is gone after the release; the fixture has to clear it, or amounts of an earlier test would
// remain.
struct Carried : engine::Component, IDraggableUIElementView_core {
  static inline std::vector<int> Amounts;
  void RefreshDraggable(int amount) override { Amounts.push_back(amount); }
};

/// Three coins in a row that can be collected by one drag.
struct DraggingTest : engine::CanvasTest {
  std::vector<DraggableUIElement_core*> coins;
  std::vector<std::string> dropped;

  DraggingTest() {
    Carried::Amounts.clear();
    for (int index = 0; index < 3; ++index) {
      auto& coin = add(std::to_string(index), {100 + 100 * index, 100}, {40, 40});
      coins.push_back(&coin.GetNode().Add<DraggableUIElement_core>());
      coins.back()->VisualRepresentation = add(coin.GetNode(), "face", {0, 0}, {40, 40}).GetNode();
      coins.back()->BuildCopy = [](engine::Node& node) {
        engine::Rectangle::Of(node).SetSizeDelta({40, 40});
        node.Add<engine::Graphic>();
        node.Add<Carried>();
      };
    }
    auto& controller = canvas->GetNode().Add<DragAndCollectController_core>();
    controller.Listen(controller.OnObjectsDropped, [this](const auto& objects) {
      for (const auto& object : objects) dropped.push_back(object->GetNode().Name);
    });
  }

  engine::Node* copy() const { return canvas->GetNode().FindChild("Dragged"); }
  bool isSeen(int coin) const { return coins[coin]->VisualRepresentation->IsActive(); }
};

}  // namespace

TEST_F(DraggingTest, SweepsUpWhatThePointerMeetsAndDropsItTogether) {
  press({120, 120});
  move({126, 120});
  EXPECT_EQ(copy(), nullptr) << "the hand only trembled";
  // The pointer meets coin 1 twice, at both 220s, yet it is counted once: the amounts are 2 and
  // then, with the coin at 320, 3.
  for (const float x : {150.f, 220.f, 260.f, 220.f, 320.f, 400.f}) move({x, 120});
  for (int frame = 0; frame < 50; ++frame) scene.RunFrame(0.01);
  ASSERT_NE(copy(), nullptr);
  EXPECT_FLOAT_EQ(copy()->GetTransform().Position().x, 400);
  EXPECT_THAT(Carried::Amounts, testing::ElementsAre(2, 3));
  EXPECT_TRUE(isSeen(0));
  EXPECT_FALSE(isSeen(1));
  release({400, 120});
  EXPECT_THAT(dropped, testing::ElementsAre("0", "1", "2"));
  EXPECT_EQ(copy(), nullptr);
  EXPECT_TRUE(isSeen(1));
}

TEST_F(DraggingTest, StartsOnlyAlongItsWay) {
  // The larger part of the movement decides, and an even diagonal such as (30, 30) isn't vertical
  // enough.
  for (const auto& [type, way, starts] : {std::tuple{DragTriggerType::VerticalOnly, glm::vec2(30, 30), false},
                                          {DragTriggerType::VerticalOnly, glm::vec2(10, 30), true},
                                          {DragTriggerType::HorizontalOnly, glm::vec2(10, 30), false},
                                          {DragTriggerType::HorizontalOnly, glm::vec2(30, 10), true}}) {
    coins[0]->TriggerType = type;
    press({120, 120});
    move(glm::vec2(120, 120) + way);
    EXPECT_EQ(coins[0]->IsDragging(), starts);
    // The same coin is used again, so a drag that has started must end before the next case.
    release({400, 400});
  }
}
