#include <set>

#include "engine/interface/Button.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/shell/MenuTest.h"

using namespace game;
using engine::GamepadButtonEvent;
using engine::KeyEvent;
using namespace std::string_view_literals;

namespace {

constexpr std::string_view MainMenu = "MainMenu";

enum class Device { Mouse, Keyboard, Gamepad };

/// A user with one device.
struct NavigationTest : MenuTest, testing::WithParamInterface<Device> {
  template <typename Event>
  void strike(const Event& event) {
    hold(event, 0.05);
    wait(0.4);
  }
  void strike(SDL_Scancode key) { strike(KeyEvent{.Key = key}); }
  void strike(SDL_GameControllerButton button) { strike(GamepadButtonEvent{1, button}); }

  void takeDevice() {
    if (GetParam() == Device::Keyboard) strike(SDL_SCANCODE_TAB);
    if (GetParam() != Device::Gamepad) return;
    scene.Service<engine::Input>().Play(engine::GamepadConnectionEvent{1});
    strike(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  }
  void use(const engine::Component& control) {
    if (GetParam() == Device::Mouse) return clickOn(control.GetNode());
    control.GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::RIGHT);
    if (GetParam() == Device::Keyboard) {
      strike(SDL_SCANCODE_RETURN);
    } else {
      strike(SDL_CONTROLLER_BUTTON_A);
    }
  }
  void goBack() {
    if (GetParam() == Device::Mouse) return clickOn(menu->CurrentlyOpenedWindow()->BackButton->GetNode());
    if (GetParam() == Device::Keyboard) {
      strike(SDL_SCANCODE_ESCAPE);
    } else {
      strike(SDL_CONTROLLER_BUTTON_B);
    }
  }
  void move(NavigationDirection direction) {
    static const std::map<NavigationDirection, std::pair<SDL_Scancode, glm::vec2>> Ways = {
        {NavigationDirection::UP, {SDL_SCANCODE_UP, {0, 1}}},
        {NavigationDirection::DOWN, {SDL_SCANCODE_DOWN, {0, -1}}},
        {NavigationDirection::LEFT, {SDL_SCANCODE_LEFT, {-1, 0}}},
        {NavigationDirection::RIGHT, {SDL_SCANCODE_RIGHT, {1, 0}}}};
    const auto& [key, stick] = Ways.at(direction);
    if (GetParam() == Device::Keyboard) return strike(key);
    for (const glm::vec2& way : {stick, glm::vec2(0)}) {
      scene.Service<engine::Input>().Play(engine::GamepadAxisEvent{1, SDL_CONTROLLER_AXIS_LEFTX, way.x});
      scene.Service<engine::Input>().Play(engine::GamepadAxisEvent{1, SDL_CONTROLLER_AXIS_LEFTY, way.y});
      scene.RunFrame(0.05);
    }
    wait(0.4);
  }

  std::string shown() const { return menu->CurrentlyOpenedWindow()->GetNode().Name; }
  engine::Node& nodeOf(std::string_view name) const {
    for (auto* window : scene.FindAll<MainMenuWindowTemplate_core>(engine::Search::All)) {
      if (window->GetNode().Name == name) return window->GetNode();
    }
    throw std::invalid_argument(std::string(name));
  }
  const engine::Component& button(std::string_view window, std::string_view name) const {
    for (auto* each : nodeOf(window).FindAllBelow<engine::Button>(engine::Search::All)) {
      if (each->GetNode().Name == name || each->GetNode().Parent()->Name == name) return *each;
    }
    throw std::invalid_argument(std::string(name));
  }
};

/// Tests with keyboard and gamepad, which need links between the controls. The mouse can reach everything visible.
struct SelectionTest : NavigationTest {};

std::string nameOf(const testing::TestParamInfo<Device>& info) {
  return info.param == Device::Mouse ? "Mouse" : info.param == Device::Keyboard ? "Keyboard" : "Gamepad";
}

INSTANTIATE_TEST_SUITE_P(With, NavigationTest, testing::Values(Device::Mouse, Device::Keyboard, Device::Gamepad),
                         nameOf);
INSTANTIATE_TEST_SUITE_P(With, SelectionTest, testing::Values(Device::Keyboard, Device::Gamepad), nameOf);

}  // namespace

TEST_P(NavigationTest, OpensAndLeavesEveryWindow) {
  const std::tuple<std::string_view, std::string_view, std::string_view> ways[] = {
      {MainMenu, "Settings", "Settings"},
      {"Settings", "LKey_Settings_Language", "SelectLanguage"},
      {"Settings", "LKey_Settings_Resolution", "ResolutionSettings"},
      {"Settings", "LKey_Settings_HotKeys", "HotKeys"},
      {MainMenu, "Credits", "Credits"},
  };
  takeDevice();
  for (const auto& [from, name, to] : ways) {
    SCOPED_TRACE(to);
    if (from != MainMenu) use(button(MainMenu, from));
    wait();
    use(button(from, name));
    wait();
    EXPECT_EQ(shown(), to);
    goBack();
    wait();
    EXPECT_EQ(shown(), from);
    if (from != MainMenu) goBack();
    wait();
  }
  use(button(MainMenu, "Exit"));
  wait();
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible());
}

TEST_P(SelectionTest, ReachesEveryControlOfEveryWindow) {
  auto& manager = PadlinkDozezInputManager::Instance();
  takeDevice();
  for (const std::string_view name : {MainMenu, "Settings"sv, "SelectLanguage"sv, "ResolutionSettings"sv, "HotKeys"sv,
                                      "LocalGame"sv, "MapSelection"sv, "Modules"sv, "Players"sv}) {
    SCOPED_TRACE(name);
    engine::Node& window = nodeOf(name);
    if (shown() != name) menu->SwitchFromDefaultScreenToWindow(window.Find<MainMenuWindowTemplate_core>());
    wait();
    std::set<SelectableComponent*> reached;
    std::vector<SelectableComponent*> open{manager.CurrentSelectedComponent()};
    ASSERT_TRUE(open.back());
    while (!open.empty()) {
      auto* from = open.back();
      open.pop_back();
      if (!reached.insert(from).second) continue;
      for (const auto direction : {NavigationDirection::UP, NavigationDirection::DOWN, NavigationDirection::LEFT,
                                   NavigationDirection::RIGHT}) {
        from->Enter(direction);
        move(direction);
        if (auto* to = manager.CurrentSelectedComponent()) open.push_back(to);
      }
    }
    for (auto* each : window.FindAllBelow<SelectableComponent>(engine::Search::Active)) {
      if (!each->IsActive()) continue;
      EXPECT_TRUE(reached.contains(each)) << each->GetNode().Parent()->Name << "/" << each->GetNode().Name;
    }
  }
}
