#include "engine/storage/Log.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/gameplay/scene/GameplayScene.h"
#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/shell/MenuTest.h"

namespace {

using namespace game;

enum class Device { Mouse, Keyboard, Gamepad };

/// Somebody who has never played: he presses what the arrow points at, and reads the rest.
struct TutorialTest : MenuTest, testing::WithParamInterface<Device> {
  TutorialTest()
      : MenuTest([](engine::Templates& templates) {
          AddGameplayScene(templates);
          AddPauseMenuTemplate(templates);
        }) {
    SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(
        SaveDataHandler_core::Instance(),
        [](const JsonDictionary& record) { return std::make_unique<GameModel>(record); }));
    SceneLoader_core::Instance().ReloadMainMenu();
    load();
    start();
  }

  void load() {
    while (SceneLoader_core::Instance().IsSceneLoading()) wait(0.05);
    wait(0.5);
  }
  void start() {
    clickOn(scene.Find<MainMenuWhiteBarButtons>()->Tutorial->GetNode());
    load();
    settle();
  }
  /// Until the player has something to do, and what moved has arrived.
  void settle() {
    for (int i = 0; i < 4000 && page() == WaitingPage; ++i) wait(0.05);
    wait(3);
  }

  TutorialController& tutorial() const { return *scene.Find<TutorialController>(); }
  TutorialPanelWindow& panel() const { return *tutorial().TutorialPanel; }
  int page() const { return TutorialSteps()[static_cast<size_t>(tutorial().ActualStateIndex())].Page; }

  void clickOn(engine::Node& node) {
    const auto corners = engine::Rectangle::Of(node).WorldCorners();
    const auto& canvas = node.FindAbove<engine::Canvas>()->Root();
    // Cards of the hand reach below the screen.
    const glm::vec2 low = glm::max(canvas.ToScreen(corners[0]), glm::vec2(0));
    click((low + canvas.ToScreen(corners[2])) * 0.5f);
  }
  void strike(SDL_GameControllerButton button) {
    scene.Service<engine::Input>().Play(engine::GamepadButtonEvent{1, button});
    scene.RunFrame(0.01);
    scene.Service<engine::Input>().Play(engine::GamepadButtonEvent{1, button, false});
    scene.RunFrame(0.01);
  }

  engine::Node* wanted() const {
    if (tutorial().IsNextButtonAvailable()) return &panel().Next->GetNode();
    const auto& lights = tutorial().Lights->Shown();
    const auto found = std::ranges::find(lights, true, &Spotlight::IsToPress);
    return found == lights.end() ? nullptr : found->Target;
  }
  void goOn() {
    ASSERT_TRUE(wanted()) << "nothing to press on page " << page();
    if (GetParam() == Device::Mouse) clickOn(*wanted());
    if (GetParam() == Device::Keyboard) MenuTest::strike(SDL_SCANCODE_RETURN);
    if (GetParam() == Device::Gamepad) strike(SDL_CONTROLLER_BUTTON_A);
    settle();
  }
  void goOnTo(int wantedPage) {
    for (int press = 0; page() != wantedPage; ++press) {
      ASSERT_LT(press, 12) << "no way from page " << page() << " to " << wantedPage << ": "
                           << GameModel::Instance()->GetExpectedDebugString();
      ASSERT_NO_FATAL_FAILURE(goOn());
    }
  }
  void goBack() {
    if (GetParam() == Device::Mouse) clickOn(panel().Previous->GetNode());
    if (GetParam() == Device::Keyboard) MenuTest::strike(SDL_SCANCODE_PAGEUP);
    if (GetParam() == Device::Gamepad) strike(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
    settle();
  }
};

TEST_P(TutorialTest, LeadsToItsEndAndBackFromEveryPage) {
  const engine::LogCapture log;
  if (GetParam() == Device::Gamepad) {
    scene.Service<engine::Input>().Play(engine::GamepadConnectionEvent{1});
    strike(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  }
  for (int next = 2; next < EndPage; ++next) {
    ASSERT_NO_FATAL_FAILURE(goOnTo(next));
    goBack();
    ASSERT_EQ(page(), next - 1);
    ASSERT_NO_FATAL_FAILURE(goOnTo(next));
  }
  ASSERT_NO_FATAL_FAILURE(goOnTo(EndPage));
  EXPECT_EQ(log.Errors(), std::vector<std::string>());

  // The end asks what next.
  clickOn(tutorial().EndWindow->BackButton->GetNode());
  EXPECT_EQ(page(), EndPage - 1);
  ASSERT_NO_FATAL_FAILURE(goOnTo(EndPage));
  clickOn(tutorial().EndWindow->NewGameButton->GetNode());
  load();
  EXPECT_EQ(openWindow(), "LocalGame ");
}

INSTANTIATE_TEST_SUITE_P(With, TutorialTest, testing::Values(Device::Mouse, Device::Keyboard, Device::Gamepad),
                         [](const auto& info) {
                           return info.param == Device::Mouse      ? "Mouse"
                                  : info.param == Device::Keyboard ? "Keyboard"
                                                                   : "Gamepad";
                         });

}  // namespace
