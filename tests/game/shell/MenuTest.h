#pragma once

#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/menu/MenuScene.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/game/foundation/FakeGameModel.h"

namespace game {

/// The program in its main menu, in English.
struct MenuTest : engine::CanvasTest {
  const engine::TemporaryFolder folder;
  MainMenuNavigator_core* menu = nullptr;

  /// Starts the program and opens its menu. `addTemplates` adds further templates before the menu is built.
  explicit MenuTest(const std::function<void(engine::Templates&)>& addTemplates = {}) {
    SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
    SavedGamesManager::SetInstance(
        std::make_unique<SavedGamesManager>(SaveDataHandler_core::Instance(), FakeGameModel::Make));
    scene.Service<engine::Screen>().SetSize({1280, 720});
    GlobalPrefs_core::Instance().SetLanguage(Language::English);
    AddPopUpTemplates(scene.GetTemplates());
    AddSceneLoaderTemplate(scene.GetTemplates());
    AddMenuScene(scene.GetTemplates());
    if (addTemplates) addTemplates(scene.GetTemplates());
    SceneLoader_core::Instance().OpenFirstScene();
    menu = scene.Find<MainMenuNavigator_core>();
    wait(0.1);
  }
  ~MenuTest() override {
    scene.Clear();
    SavedGamesManager::SetInstance(nullptr);
    SaveDataHandler_core::SetInstance(nullptr);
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
  template <typename Window>
  Window& find() const {
    return *scene.Find<Window>(engine::Search::All);
  }
  void clickOn(const engine::Node& node, const glm::vec2& at = {0.5f, 0.5f}) {
    CanvasTest::clickOn(node, at);
    wait();
  }
  void confirm(const MainMenuWindowTemplate_core& window) { clickOn(window.ConfirmButton->GetNode()); }
};

}  // namespace game
