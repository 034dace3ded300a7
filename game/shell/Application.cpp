#include "game/shell/Application.h"

#include <SDL_events.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/graphics/Display.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Pictures.h"
#include "engine/input/Input.h"
#include "engine/scene/Guard.h"
#include "game/foundation/BreakingUpdateCheck.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/GameModel.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/services/texts/SystemLanguage.h"
#include "game/shell/Options.h"
#include "game/shell/ProgramWindow.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenu.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/shell/menu/MenuScene.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

/// After a pause things go on where they were.
constexpr double LongestFrame = 0.1;
/// For pictures: whatever opens has arrived by then.
constexpr int FramesToSettle = 150;

/// Two frames do not follow each other faster than the user wants them.
Seconds shortestFrame() {
  return Seconds(GlobalPrefs_core::Instance().Force60FPS.Get() ? 1.0 / 60 : 1.0 / 30);
}

/// Windows have the names of their nodes.
void open(const engine::Scene& scene, const std::string& name) {
  if (name == "Exit") return MainMenu::AskToExit();
  if (name == "Pause") return PauseMenuWindow::Instance().Show(false, false);
  auto* navigator = scene.Find<MainMenuNavigator_core>();
  for (auto* window : scene.FindAll<MainMenuWindowTemplate_core>(engine::Search::All)) {
    if (window->GetNode().Name == name) return navigator->SwitchFromDefaultScreenToWindow(window);
  }
  throw std::invalid_argument(fmt::format("there is no window \"{}\"", name));
}

/// After an update that old saved games do not survive.
void checkSavedGames(engine::Scene& scene) {
  BreakingUpdateCheck::InitializeCheck(SavedGamesManager::Instance(), [&scene](std::function<void()> onClose) {
    PopUpWindowWithLongMessage::ShowBreakingUpdatePopUp([&scene, onClose = std::move(onClose)] {
      onClose();
      if (auto* buttons = scene.Find<MainMenuWhiteBarButtons>()) buttons->RefreshtButtonsVisibility();
    });
  });
}

engine::Templates makeTemplates() {
  engine::Templates templates;
  AddPopUpTemplates(templates);
  AddSceneLoaderTemplate(templates);
  AddMenuScene(templates);
  AddPauseMenuTemplate(templates);
  return templates;
}

}  // namespace

Application::Application(const Options& options) : scene(makeTemplates()) {
  RegisterComponentTypes();
  SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(
      SaveDataHandler_core::Instance(),
      [](const JsonDictionary& record) { return std::make_unique<GameModel>(record); }));

  GlobalPrefs_core::Instance().FirstLanguage = SystemLanguage();
  AnalyticsHelper_core::Instance().LogAppOpen();
  AnalyticsHelper_core::Instance().UpdateProperties();

  auto settings = ProgramWindow::Saved();
  settings.Hidden = options.Picture.has_value();
  if (options.Size) settings.Size = *options.Size;
  window = std::make_unique<engine::Window>(settings);
  display = std::make_unique<engine::Display>(scene, *window);
  engine::RunGuarded("The icon of the window", [this] { window->SetIcon(engine::Pictures::WindowIcon()); });
  scene.Service<ProgramWindow>().Show(*window);
  SceneLoader_core::Instance().OpenFirstScene();
  if (!options.Window.empty()) open(scene, options.Window);
}

Application::~Application() {
  scene.Quit();
  SavedGamesManager::SetInstance(nullptr);
}

void Application::Run() {
  auto& input = scene.Service<engine::Input>();
  input.FindGamepads();
  const auto handle = [&](const SDL_Event& event) {
    input.Take(event);
    if (event.type == SDL_APP_LOWMEMORY) AnalyticsHelper_core::Instance().LowMemoryLog();
    if (event.type != SDL_WINDOWEVENT) return;
    if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) scene.Pause(true);
    if (event.window.event == SDL_WINDOWEVENT_RESTORED) scene.Pause(false);
  };
  checkSavedGames(scene);
  auto begin = Clock::now();
  scene.RunFrame(0);
  while (display->TakeEvents(handle)) {
    std::this_thread::sleep_until(begin + shortestFrame());
    const auto now = Clock::now();
    scene.RunFrame(std::min(Seconds(now - std::exchange(begin, now)).count(), LongestFrame));
  }
}

void Application::WritePicture(const std::filesystem::path& file) {
  for (int frame = 0; frame < FramesToSettle; ++frame) scene.RunFrame(1.0 / 60);
  engine::WritePng(file, display->Capture());
}

}  // namespace game
