#include <gmock/gmock.h>

#include "engine/interface/FlowGroup.h"
#include "engine/interface/GridGroup.h"
#include "engine/interface/Layout.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "engine/scene/Scene.h"

using namespace engine;
using glm::vec2;
using testing::ElementsAre;

namespace {

/// A rectangle in its parent: left, top, width, height.
using Box = std::array<float, 4>;

struct LayoutTest : testing::Test {
  Scene scene;
  Rectangle& root = Rectangle::Of(scene.AddRoot("root"));

  LayoutTest() { root.SetSizeDelta({300, 100}); }

  Rectangle& add(Rectangle& parent, const Need& width, const Need& height = {10, 20, 0}) {
    return Rectangle::Of(parent.GetNode().AddChild("child", [&](Node& node) {
      auto& element = node.Add<LayoutElement>();
      element.Set(Horizontal, width);
      element.Set(Vertical, height);
    }));
  }

  std::vector<Box> boxes(const Rectangle& parent) {
    scene.RunFrame(0);
    std::vector<Box> result;
    for (const Node* node : parent.GetNode().Children()) {
      const Rectangle& child = *Rectangle::Find(*node);
      const vec2 upperLeft = vec2(child.LocalPosition()) + vec2(child.LocalRect().Min.x, child.LocalRect().Max().y);
      const vec2 corner(parent.LocalRect().Min.x, parent.LocalRect().Max().y);
      result.push_back({upperLeft.x - corner.x, corner.y - upperLeft.y, child.Width(), child.Height()});
    }
    return result;
  }
};

/// A group that never asks its parent for more than 50.
struct CappedGroup : HorizontalGroup {
  Need Measure(Axis axis) override {
    Need need = HorizontalGroup::Measure(axis);
    if (axis == Horizontal) need.Preferred = std::min(need.Preferred, 50.f);
    return need;
  }
};

}  // namespace

TEST_F(LayoutTest, ALineSplitsItsRoom) {
  auto& group = root.GetNode().Add<HorizontalGroup>();
  add(root, {10, 40, 0});
  add(root, {30, 60, 1}, {0, 10, 1});
  add(root, {0, 20, 3});
  // The room beyond the preferred sizes is shared by the flexible sizes.
  EXPECT_THAT(boxes(root), ElementsAre(Box{0, 0, 40, 20}, Box{40, 0, 105, 100}, Box{145, 0, 155, 20}));

  // With less room, all elements get the same part of the way from their minimum to their preferred size.
  root.SetWidth(80);
  EXPECT_THAT(boxes(root), ElementsAre(Box{0, 0, 25, 20}, Box{25, 0, 45, 100}, Box{70, 0, 10, 20}));
  root.SetWidth(20);
  EXPECT_THAT(boxes(root), ElementsAre(Box{0, 0, 10, 20}, Box{10, 0, 30, 100}, Box{40, 0, 0, 20}));

  root.SetWidth(300);
  group.SetPadding({10, 20, 5, 15});
  group.SetSpacing(-5);
  group.SetAlignment({0, 0});
  EXPECT_THAT(boxes(root), ElementsAre(Box{10, 65, 40, 20}, Box{45, 5, 100, 80}, Box{140, 65, 140, 20}));
}

TEST_F(LayoutTest, ALineAlignsChildrenThatKeepTheirSize) {
  auto& group = root.GetNode().Add<VerticalGroup>();
  for (const float size : {20, 40}) Rectangle::Of(root.GetNode().AddChild("child")).SetSizeDelta({size, size});
  for (const Axis axis : {Horizontal, Vertical}) group.SetControlsSize(axis, false);
  group.SetAlignment({1, .5});
  EXPECT_THAT(boxes(root), ElementsAre(Box{280, 20, 20, 20}, Box{260, 40, 40, 40}));
  group.SetReversed(true);
  EXPECT_THAT(boxes(root), ElementsAre(Box{280, 60, 20, 20}, Box{260, 20, 40, 40}));
  group.SetSpreads(Vertical, true);
  EXPECT_THAT(boxes(root), ElementsAre(Box{280, 70, 20, 20}, Box{260, 10, 40, 40}));
}

TEST_F(LayoutTest, AGridFillsRowsOrColumns) {
  auto& group = root.GetNode().Add<GridGroup>();
  for (int index = 0; index < 5; ++index) add(root, {});
  group.SetCellSize({70, 10});
  group.SetSpacing({5, 2});
  group.SetPadding({10, 0, 0, 0});
  EXPECT_THAT(boxes(root), ElementsAre(Box{10, 0, 70, 10}, Box{85, 0, 70, 10}, Box{160, 0, 70, 10}, Box{10, 12, 70, 10},
                                       Box{85, 12, 70, 10}));
  group.SetLimit(GridGroup::Limit::Rows, 2);
  group.SetAlong(Vertical);
  EXPECT_THAT(boxes(root), ElementsAre(Box{10, 0, 70, 10}, Box{10, 12, 70, 10}, Box{85, 0, 70, 10}, Box{85, 12, 70, 10},
                                       Box{160, 0, 70, 10}));
  EXPECT_EQ(group.Measure(Horizontal), (Need{230, 230, -1}));
  EXPECT_EQ(group.Measure(Vertical), (Need{22, 22, -1}));
}

TEST_F(LayoutTest, AFlowBreaksIntoRows) {
  auto& group = root.GetNode().Add<FlowGroup>();
  for (const float width : {100, 150, 60, 500}) add(root, {0, width, 0}, {0, width / 10, 0});
  group.SetSpacing({10, 4});
  group.SetAlignment({.5, 1});
  EXPECT_THAT(boxes(root),
              ElementsAre(Box{20, 0, 100, 10}, Box{130, 0, 150, 15}, Box{120, 19, 60, 6}, Box{0, 29, 300, 50}));
}

TEST_F(LayoutTest, ChildrenOfAFullRowShareWhatItLeaves) {
  root.GetNode().Add<FlowGroup>().SetSpacing({10, 0});
  for (const Need& height : {Need{0, 12, 1}, Need{0, 20, 0}, Need{0, 20, 0}}) add(root, {0, 120, 1}, height);
  EXPECT_THAT(boxes(root), ElementsAre(Box{0, 0, 145, 20}, Box{155, 0, 145, 20}, Box{0, 20, 300, 20}));
}

TEST_F(LayoutTest, EvenRowsHoldEquallyMany) {
  auto& group = root.GetNode().Add<FlowGroup>();
  group.SetSpacing({10, 0});
  group.SetEven(true);
  for (int child = 0; child < 4; ++child) add(root, {0, 90, 0}, {0, 20, 0});
  EXPECT_THAT(boxes(root),
              ElementsAre(Box{0, 0, 145, 20}, Box{155, 0, 145, 20}, Box{0, 20, 145, 20}, Box{155, 20, 145, 20}));
}

TEST_F(LayoutTest, AnEvenRowWithFewerChildrenKeepsTheColumns) {
  auto& group = root.GetNode().Add<FlowGroup>();
  group.SetEven(true);
  for (int child = 0; child < 3; ++child) add(root, {0, 140, 1}, {0, 20, 0});
  EXPECT_THAT(boxes(root), ElementsAre(Box{0, 0, 150, 20}, Box{150, 0, 150, 20}, Box{0, 20, 150, 20}));
}

TEST_F(LayoutTest, ElementsAskForWhatTheirPartsSay) {
  root.GetNode().Add<HorizontalGroup>();
  Rectangle& inner = add(root, {});
  inner.GetNode().Add<CappedGroup>().SetPadding({5, 5, 0, 0});
  add(inner, {15, 80, 0});
  EXPECT_EQ(boxes(root)[0][2], 50);
  root.SetWidth(20);
  EXPECT_EQ(boxes(root)[0][2], 25) << "its smallest size";
  root.SetWidth(300);
  // The element's own LayoutElement has a higher priority than the group on the same node.
  inner.GetNode().Find<LayoutElement>()->SetPreferred(Horizontal, 70);
  EXPECT_EQ(boxes(root)[0][2], 70);
  EXPECT_EQ(boxes(inner)[0], (Box{5, 0, 60, 20}));
}

TEST_F(LayoutTest, OnlyActiveChildrenCountInTheirOrder) {
  root.GetNode().Add<HorizontalGroup>().SetControlsSize(Horizontal, false);
  std::vector<Rectangle*> children;
  for (const float size : {10, 20, 30}) {
    children.push_back(&Rectangle::Of(root.GetNode().AddChild("child")));
    children.back()->SetSizeDelta({size, size});
  }
  EXPECT_EQ(boxes(root)[2][0], 30);
  children[0]->GetNode().SetActive(false);
  EXPECT_EQ(boxes(root)[2][0], 20);
  children[2]->GetNode().SetFirst();
  EXPECT_EQ(boxes(root)[2][0], 30);
  children[2]->GetNode().Add<LayoutElement>().SetIgnored(true);
  EXPECT_EQ(boxes(root)[2][0], 0);
  children[2]->GetNode().Destroy();
  scene.RunFrame(0);
  EXPECT_EQ(boxes(root).size(), 2);
}

TEST_F(LayoutTest, AFitterFollowsWhatIsBelow) {
  root.GetNode().Add<VerticalGroup>();
  root.GetNode().Add<SizeFitter>().Set(Vertical, SizeFitter::Fit::Preferred);
  Rectangle& stretched = Rectangle::Of(root.GetNode().AddChild("stretched"));
  stretched.GetNode().Add<LayoutElement>().SetIgnored(true);
  stretched.Stretch();
  // This inner group has a layout of its own. The outer one only sets its size.
  stretched.GetNode().Add<VerticalGroup>();
  add(stretched, {0, 0, 1}, {0, 0, 1});
  Rectangle& child = add(root, {0, 50, 0}, {0, 70, 0});
  EXPECT_EQ(boxes(stretched)[0], (Box{0, 0, 300, 70}));
  EXPECT_EQ(child.Height(), 70);

  child.GetNode().Find<LayoutElement>()->SetPreferred(Vertical, 90);
  scene.Service<Layout>().UpdateNow(root);
  EXPECT_EQ(root.Height(), 90);
  EXPECT_EQ(stretched.Height(), 90);
}

TEST_F(LayoutTest, AnElementMayAskForMoreWhenItHearsOfItsSize) {
  struct Square : Element {
    void OnRectangleChanged() override {
      GetNode().Find<LayoutElement>()->SetPreferred(Vertical, GetRectangle().Width());
    }
  };
  root.GetNode().Add<VerticalGroup>();
  root.GetNode().Add<SizeFitter>().Set(Vertical, SizeFitter::Fit::Preferred);
  Rectangle& square = add(root, {0, 70, 0}, {0, 0, 0});
  square.GetNode().Add<Square>();
  add(root, {0, 10, 0}, {0, 30, 0});
  EXPECT_THAT(boxes(root), ElementsAre(Box{0, 0, 70, 70}, Box{0, 70, 10, 30}));
  EXPECT_EQ(root.Height(), 100);
}

TEST_F(LayoutTest, NothingIsLaidOutAgainWithoutAChange) {
  struct Counter : LayoutPart {
    Need Measure(Axis) override { return ++Count, Need{}; }
    int Count = 0;
  };
  root.GetNode().Add<HorizontalGroup>();
  auto& counter = add(root, {0, 50, 0}).GetNode().Add<Counter>();
  scene.RunFrame(0);
  scene.RunFrame(0);
  const auto revision = scene.Revision();
  EXPECT_EQ(counter.Count, 2);
  scene.RunFrame(0);
  EXPECT_EQ(counter.Count, 2);
  EXPECT_EQ(scene.Revision(), revision);
}
