#include "CanvasTest.h"
#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SizeFitter.h"
#include "engine/interface/Toggle.h"

using namespace engine;

namespace {

struct ControlTest : CanvasTest {
  template <typename T>
  T& control(std::string name, float x) {
    return add(std::move(name), {x, 0}, {50, 50}).GetNode().template Add<T>();
  }
};

}  // namespace

TEST_F(ControlTest, AButtonShowsItsState) {
  auto& button = control<Button>("button", 0);
  ControlColors colors;
  colors.Highlighted = {1, 0, 0, 1};
  colors.Pressed = {0, 1, 0, 1};
  colors.Selected = {0, 0, 1, 1};
  colors.Disabled = {0, 0, 0, 0.5f};
  colors.Multiplier = 2;
  colors.FadeTime = 0.1;
  button.SetColors(colors);
  int clicks = 0;
  button.Listen(button.Clicked, [&] { ++clicks; });
  const auto tint = [&] {
    scene.RunFrame(0.1);
    scene.RunFrame(0.1);
    return button.Target()->Tint();
  };

  EXPECT_EQ(tint(), glm::vec4(2, 2, 2, 2));
  move({10, 10});
  scene.RunFrame(0.03);
  EXPECT_GT(button.Target()->Tint().g, 0);
  EXPECT_EQ(tint(), glm::vec4(2, 0, 0, 2));
  press({10, 10});
  EXPECT_EQ(tint(), glm::vec4(0, 2, 0, 2));
  release({10, 10});
  EXPECT_EQ(tint(), glm::vec4(0, 0, 2, 2));
  EXPECT_EQ(clicks, 1);
  play(PointerEvent::Kind::Down, {10, 10}, MouseButton::Right);
  play(PointerEvent::Kind::Up, {10, 10}, MouseButton::Right);
  EXPECT_EQ(clicks, 1);
  strike(SDL_SCANCODE_RETURN);
  EXPECT_EQ(clicks, 2);

  auto& group = canvas->GetNode().Add<ElementGroup>();
  group.SetInteractable(false);
  click({10, 10});
  EXPECT_EQ(clicks, 2);
  group.SetInteractable(true);
  click({10, 10});
  EXPECT_EQ(clicks, 3);
  button.SetInteractable(false);
  EXPECT_EQ(tint(), glm::vec4(0, 0, 0, 1));
}

TEST_F(ControlTest, TheSelectionFollowsTheNeighbours) {
  auto& left = control<Button>("left", 0);
  auto& right = control<Button>("right", 100);
  left.SetNeighbour(Direction::Right, right);
  auto& focus = scene.Service<Focus>();
  click({10, 10});
  EXPECT_EQ(focus.Selected(), &left.GetNode());
  strike(SDL_SCANCODE_RIGHT);
  EXPECT_EQ(focus.Selected(), &right.GetNode());
  EXPECT_FALSE(left.IsSelected());
  strike(SDL_SCANCODE_RIGHT);
  EXPECT_EQ(focus.Selected(), &right.GetNode());
  click({300, 300});
  EXPECT_EQ(focus.Selected(), nullptr);
  left.Select();
  left.GetNode().SetActive(false);
  EXPECT_EQ(focus.Selected(), nullptr);
}

TEST_F(ControlTest, OneToggleOfAGroupIsOn) {
  auto& group = canvas->GetNode().Add<ToggleGroup>();
  std::string heard;
  std::vector<Toggle*> toggles;
  for (const char* name : {"a", "b"}) {
    auto& toggle = control<Toggle>(name, toggles.size() * 100);
    toggle.Listen(toggle.Changed, [&heard, name](bool on) { heard += name + std::string(on ? "+" : "-"); });
    toggle.SetGroup(group);
    toggles.push_back(&toggle);
  }
  click({110, 10});
  click({10, 10});
  EXPECT_EQ(heard, "b+b-a+");
  click({10, 10});
  toggles[1]->SetOnQuietly(true);
  EXPECT_EQ(heard, "b+b-a+");
  EXPECT_EQ(group.Active(), toggles[1]);
  group.SwitchAllOff();
  EXPECT_EQ(heard, "b+b-a+b-");
  EXPECT_EQ(group.Active(), nullptr);
}

TEST_F(ControlTest, ADropDownListsItsOptionsWhileItIsOpen) {
  auto& dropDown = control<DropDown>("drop-down", 100);
  auto& caption = dropDown.GetNode().AddChild("caption").Add<Label>();
  dropDown.SetCaption(caption);
  dropDown.SetOptions({{"Amphora"}, {"Brick"}, {"Cloth"}});
  const auto pinToLowerEdge = [](Node& node, const glm::vec2& size) {
    Rectangle::Of(node).SetAnchors({0, 0}, {0, 0});
    Rectangle::Of(node).SetPivot({0, 1});
    Rectangle::Of(node).SetSizeDelta(size);
  };
  dropDown.SetBuilders(
      [&](Node& list) {
        pinToLowerEdge(list, {50, 200});
        Node& viewport = list.AddChild("Viewport");
        Rectangle::Of(viewport).Stretch();
        Node& content = viewport.AddChild("Content");
        content.Add<VerticalGroup>();
        content.Add<SizeFitter>().Set(Vertical, SizeFitter::Fit::Preferred);
      },
      [](Node& entry) {
        entry.Add<Graphic>();
        entry.Add<Toggle>();
        entry.Add<LayoutElement>().SetMin(Vertical, 20);
        entry.AddChild("Label").Add<Label>();
      });
  int chosen = -1;
  dropDown.Listen(dropDown.Changed, [&](int value) { chosen = value; });

  // There is no room below the control, so the list opens upwards. It is as high as its entries.
  click({110, 10});
  const Node* list = dropDown.GetNode().FindChild("Dropdown List");
  ASSERT_TRUE(list);
  EXPECT_EQ(glm::vec2(Rectangle::Find(*list)->WorldCorners()[0]), glm::vec2(100, 50));
  EXPECT_EQ(Rectangle::Find(*list)->Height(), 60);
  EXPECT_EQ(list->FindChild("Viewport/Content")->ChildCount(), 3);
  EXPECT_EQ(scene.Service<Focus>().Selected()->Name, "Item 0: Amphora");
  strike(SDL_SCANCODE_DOWN);
  strike(SDL_SCANCODE_RETURN);
  EXPECT_EQ(chosen, 1);
  EXPECT_EQ(caption.Text(), "Brick");
  EXPECT_FALSE(dropDown.GetNode().FindChild("Dropdown List"));
  EXPECT_TRUE(dropDown.IsSelected());

  click({110, 10});
  click({400, 400});
  EXPECT_FALSE(dropDown.IsOpen());
  click({110, 10});
  click({110, 60});
  EXPECT_EQ(chosen, 2);
}
