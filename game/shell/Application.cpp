#include "game/shell/Application.h"

#include <SDL_events.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/graphics/Display.h"
#include "engine/graphics/Pictures.h"
#include "engine/input/Input.h"
#include "engine/scene/Guard.h"
#include "game/foundation/BreakingUpdateCheck.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/SavedGames.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/services/texts/SystemLanguage.h"
#include "game/shell/ProgramWindow.h"
#include "game/shell/ShellTemplates.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

/// A frame counts no more seconds than this, so that animations don't jump after a pause.
constexpr double LongestFrame = 0.1;
/// A longer frame counts no more for the time between clicks. It is followed by clicks that were made while it lasted.
constexpr double LongestRealFrame = 0.25;

/// The least time between two frames, by the user's setting.
Seconds shortestFrame() {
  return Seconds(GlobalPrefs_core::Instance().Force60FPS.Get() ? 1.0 / 60 : 1.0 / 30);
}

/// Tells the user about saved games that an update has made unreadable.
void checkSavedGames(engine::Scene& scene) {
  BreakingUpdateCheck::InitializeCheck(SavedGamesManager::Instance(), [&scene](std::function<void()> onClose) {
    PopUpWindowWithLongMessage::ShowBreakingUpdatePopUp([&scene, onClose = std::move(onClose)] {
      onClose();
      if (auto* buttons = scene.Find<MainMenuWhiteBarButtons>()) buttons->RefreshtButtonsVisibility();
    });
  });
}

/// Shows a message when a gamepad is disconnected while the user plays with one.
engine::Subscription tellOfLostGamepads() {
  auto& manager = PadlinkDozezInputManager::Instance();
  return manager.OnControllerDisconnected.Subscribe([&manager](int controllerId) {
    if (manager.CurrentControllType() != ControllType::CONTROLLER) return;
    PopUpWindowWithMessage::ShowControllerDisconnected(controllerId);
  });
}

engine::Templates addShell(engine::Templates templates) {
  AddShellTemplates(templates);
  return templates;
}

}  // namespace

Application::Application(engine::Templates scenes) : scene(addShell(std::move(scenes))) {
  RegisterComponentTypes();
  OpenSavedGames();

  GlobalPrefs_core::Instance().FirstLanguage = SystemLanguage();
  AnalyticsHelper_core::Instance().LogAppOpen();
  AnalyticsHelper_core::Instance().UpdateProperties();

  window = std::make_unique<engine::Window>(ProgramWindow::Saved());
  display = std::make_unique<engine::Display>(scene, *window);
  engine::RunGuarded("The icon of the window", [this] { window->SetIcon(engine::Pictures::WindowIcon()); });
  scene.Service<ProgramWindow>().Show(*window);
  gamepadLosses = tellOfLostGamepads();
  SceneLoader_core::Instance().OpenFirstScene();
}

Application::~Application() {
  scene.Quit();
  SavedGamesManager::SetInstance(nullptr);
}

void Application::Run() {
  auto& input = scene.Service<engine::Input>();
  input.FindGamepads();
  bool isClosedByUser = false;
  const auto handle = [&](const SDL_Event& event) {
    input.Take(event);
    if (event.type == SDL_APP_LOWMEMORY) AnalyticsHelper_core::Instance().LowMemoryLog();
    if (event.type != SDL_WINDOWEVENT) return;
    if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) scene.Pause(true);
    if (event.window.event == SDL_WINDOWEVENT_RESTORED) scene.Pause(false);
    if (event.window.event == SDL_WINDOWEVENT_CLOSE) isClosedByUser = true;
  };
  checkSavedGames(scene);
  auto begin = Clock::now();
  scene.RunFrame(0);
  const auto staysOpen = [&] {
    return std::exchange(isClosedByUser, false) && scene.Service<ProgramWindow>().OnCloseRequested();
  };
  while (display->TakeEvents(handle) || staysOpen()) {
    std::this_thread::sleep_until(begin + shortestFrame());
    const auto now = Clock::now();
    GameDataManager_core::TellWhatIsNotSaved();
    const double passed = Seconds(now - std::exchange(begin, now)).count();
    scene.RunFrame(std::min(passed, LongestFrame), std::min(passed, LongestRealFrame));
  }
}

}  // namespace game
