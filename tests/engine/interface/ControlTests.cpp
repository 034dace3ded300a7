#include "CanvasTest.h"
#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"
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

  canvas->GetNode().Add<ElementGroup>().SetInteractable(false);
  EXPECT_EQ(tint(), glm::vec4(0, 0, 0, 1));
  click({10, 10});
  EXPECT_EQ(clicks, 2);
  button.GetNode().Add<ElementGroup>().SetIgnoresGroupsAbove(true);
  click({10, 10});
  EXPECT_EQ(clicks, 3);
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
