#include "engine/interface/Toggle.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/menu/MenuScene.h"
#include "game/windows/controls/CustomInteractabilityControls.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;

namespace {

struct MenuTest : engine::CanvasTest {
  const engine::TemporaryFolder folder;
  MainMenuNavigator_core* menu = nullptr;

  MenuTest() {
    SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
    SavedGamesManager::SetInstance(
        std::make_unique<SavedGamesManager>(SaveDataHandler_core::Instance(), FakeGameModel::Make));
    scene.Service<engine::Screen>().SetSize({1280, 720});
    AddPopUpTemplates(scene.GetTemplates());
    AddSceneLoaderTemplate(scene.GetTemplates());
    AddMenuScene(scene.GetTemplates());
    SceneLoader_core::Instance().OpenFirstScene();
    menu = scene.Find<MainMenuNavigator_core>();
    wait(0.1);
  }
  ~MenuTest() override {
    scene.Clear();
    SavedGamesManager::SetInstance(nullptr);
    SaveDataHandler_core::SetInstance(nullptr);
  }

  void wait(double seconds = 1) {
    for (double passed = 0; passed < seconds; passed += 0.05) scene.RunFrame(0.05);
  }
  std::string openWindow() const {
    std::string names;
    for (const auto* window : scene.FindAll<MainMenuWindowTemplate_core>()) names += window->GetNode().Name + " ";
    return names;
  }
  void press(SDL_Scancode key) {
    strike(key);
    wait();
  }
};

}  // namespace

TEST_F(MenuTest, EscapeLeadsBackAndAsksOnceBeforeItEndsTheProgram) {
  menu->SwitchToWindow(WindowToLoad::Settings);
  // The second change waits for the first one: one window is left open.
  menu->SwitchToWindow(WindowToLoad::Credits, menu->FindWindow(WindowToLoad::Settings));
  wait(2);
  EXPECT_EQ(openWindow(), "Credits ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "Settings ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "MainMenu ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible());
  press(SDL_SCANCODE_ESCAPE);
  wait();
  EXPECT_FALSE(PopUpWindow::IsAnyPopupInstanceVisible());
}

TEST_F(MenuTest, SettingsAreStoredAtOnceAndShownAgain) {
  auto& setting = GlobalPrefs_core::Instance().ColorblindModeOn;
  for (const bool wanted : {true, false}) {
    menu->SwitchToWindow(WindowToLoad::Settings);
    wait();
    auto* toggle = menu->FindWindow(WindowToLoad::Settings)->GetNode().FindBelow<engine::Toggle>();
    for (auto* each : menu->GetNode().FindAllBelow<engine::Toggle>()) {
      if (each->GetNode().Name == "LKey_Settings_ColorblindMode") toggle = each;
    }
    EXPECT_EQ(toggle->IsOn(), !wanted);
    toggle->OnSubmitted();
    EXPECT_EQ(setting.Get(), wanted);
    press(SDL_SCANCODE_ESCAPE);
  }
}

TEST_F(MenuTest, KeyboardAloneReachesAWindowAndLeavesIt) {
  press(SDL_SCANCODE_DOWN);
  for (int step = 0; step < 6 && openWindow() == "MainMenu "; ++step) press(SDL_SCANCODE_RETURN);
  EXPECT_NE(openWindow(), "MainMenu ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "MainMenu ");
}

TEST_F(MenuTest, ADamagedGameIsReportedOnceAndAnotherOneIsOpened) {
  auto& loader = SceneLoader_core::Instance();
  auto& games = SavedGamesManager::Instance();
  scene.GetTemplates().Add("Scenes/Gameplay", [](engine::Node&) {});
  games.SaveLocalGameModelOnSlot(FakeGameModel("good", 3), 0);
  games.SaveLocalGameModelOnSlot(FakeGameModel("damaged", 4), 1);
  const engine::LogCapture log;
  SaveDataHandler_core::Instance().SaveStringToFile(
      "nothing", SaveDataHandler_core::Instance().GetPathForFile(SavedGamesManager::GetLocalSavedGameFileName(1)));

  loader.LoadSavedGame(1);
  wait(3);
  EXPECT_FALSE(loader.IsInGameplayScene());
  EXPECT_FALSE(loader.IsLoadingScreenVisible());
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible());
  EXPECT_EQ(SceneLoader_core::TakeCrashedSlot(), std::nullopt) << "the menu has taken it";

  loader.LoadSavedGame(0);
  loader.LoadMainMenu(false);
  wait(3);
  EXPECT_TRUE(loader.IsInGameplayScene()) << "the second request is dropped";
  EXPECT_EQ(GameModelBase_core::Instance()->GameName(), "good");
  loader.LoadMainMenu(true, WindowToLoad::Credits);
  wait(3);
  EXPECT_EQ(GameModelBase_core::Instance(), nullptr);
  EXPECT_EQ(openWindow(), "Credits ");
}
