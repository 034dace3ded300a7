#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>

#include "engine/scene/Component.h"

namespace engine {
class ElementGroup;
}

namespace game {

class MainMenuWindowTemplate_core;

/// Where menu windows are shown.
enum class MenuContext : int32_t { NoType, MainMenu, Gameplay };

/// The numbers under which MainMenuNavigator_core opens menu windows.
enum class WindowToLoad : int32_t {
  MainMenu,
  Settings,
  Help,
  Lobby,
  Feedback,
  Achievements,
  SaveLoadMap,
  SingleGameBasicSettings,
  AccountSettings,
  OnlineRoomWindow,
  Credits,
  Rulebook,
  Leaderboard,
  SeasonStatistics,
  Tutorial,
};

/// Named values that a window is opened with.
using WindowParameters = std::map<std::string, std::variant<int32_t, std::string>, std::less<>>;

/// The value with this name. Null if it is missing or has another type.
template <typename T>
const T* TryGetValue(const WindowParameters& parameters, std::string_view name) {
  const auto found = parameters.find(name);
  return found == parameters.end() ? nullptr : std::get_if<T>(&found->second);
}

/// Shows the windows of a menu one at a time, and leads back from one to the other. Behind all windows but the main
/// menu, the scene is dimmed. If another window is requested while one change of windows is running, the next change
/// begins afterwards.
class MainMenuNavigator_core : public engine::Component {
public:
  static constexpr double FadeTime = 0.2;

  /// Raised in the middle of every change, when neither window is seen.
  engine::Event<void()> OnTransitionBetweenWindows;
  /// Raised when the user wants to start the tutorial or to restart it.
  engine::Event<void()> OnTutorialRequested;
  engine::Ref<engine::ElementGroup> MenuOverlay;
  float OverlayAlpha = 1;
  MenuContext Context = MenuContext::MainMenu;

  /// Registers a window under a number. A window without a number can only be opened by other windows.
  void AddWindow(WindowToLoad number, MainMenuWindowTemplate_core& window);
  /// The window with this number. Null if this menu has no such window.
  MainMenuWindowTemplate_core* FindWindow(WindowToLoad number) const;

  /// The window that is shown, or that the running change will show.
  MainMenuWindowTemplate_core* CurrentlyOpenedWindow() const { return current.Get(); }
  bool IsMainMenuCurrentlyOpened() const;
  /// Whether a window other than the main menu is visible.
  bool IsAnyWindowVisible() const;

  /// Opens a window. Its back button leads to `sourceWindow`. If that is null, it leads to the default screen: the main
  /// menu or the running game.
  void SwitchToWindow(WindowToLoad number, MainMenuWindowTemplate_core* sourceWindow = nullptr,
                      const WindowParameters& parameters = {});
  void SwitchToMainMenu();
  void SwitchFromWindowToWindow(MainMenuWindowTemplate_core& sourceWindow, MainMenuWindowTemplate_core* targetWindow,
                                const WindowParameters& parameters = {});
  virtual void SwitchFromDefaultScreenToWindow(MainMenuWindowTemplate_core* window,
                                               const WindowParameters& parameters = {});
  virtual void SwitchToDefaultScreenFromWindow(MainMenuWindowTemplate_core* window);
  void BackFromWindowToWindow(MainMenuWindowTemplate_core& sourceWindow, MainMenuWindowTemplate_core* targetWindow);
  /// Hides the window and shows it again with other parameters.
  void RefreshCurrentlyOpenWindow(MainMenuWindowTemplate_core& window, const WindowParameters& parameters);
  void CloseCurrentlyOpenedWindow();

protected:
  void changeWindow(MainMenuWindowTemplate_core* source, MainMenuWindowTemplate_core* target,
                    const WindowParameters& parameters);
  void showOverlay(bool visible);

private:
  using Window = engine::Ref<MainMenuWindowTemplate_core>;
  engine::Routine makeTransitionBetweenWindows(engine::RoutineHandle before, Window source, Window target,
                                               WindowParameters parameters);

  std::map<WindowToLoad, Window> windows;
  Window current;
  engine::RoutineHandle transition;
};

}  // namespace game
