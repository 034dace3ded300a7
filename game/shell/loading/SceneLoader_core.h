#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string_view>

#include "game/shell/loading/PlatformSceneManager_core.h"

namespace engine {
class Templates;
}

namespace game {

class LoadingSceneView_core;

/// Loads the scenes of the program on request, one after the other.
class SceneLoader_core : public engine::Component {
public:
  static constexpr std::string_view GameplaySceneName = PlatformSceneManager_core::DefaultGameplaySceneName;
  static constexpr std::string_view Template = "Prefabs/Scene Loader Canvas";

  /// The scene loader of the program. It is built at the first request and never destroyed.
  static SceneLoader_core& Instance();
  static bool IsInstanceActive();

  engine::Ref<LoadingSceneView_core> LoadingScreen;
  engine::Ref<IOnlineGameLoader> OnlineService;

  bool IsSceneLoading() const { return worker.IsRunning(); }
  bool IsLoadingScreenVisible() const;
  bool IsInGameplayScene() const { return manager.IsGameplaySceneActive(); }
  /// Whether the program has a scene of this name.
  bool HasScene(std::string_view name) const { return manager.HasScene(name); }
  /// Opens the main menu when the program starts, without a loading screen.
  void OpenFirstScene() { manager.OpenMainMenu(); }

  // Requests of the user. They are ignored while a scene loads, because he may have pressed a button twice.
  void LoadNewGame(const NewGameData& newGameData, std::function<void()> callbackOnGameLoad = {});
  /// Loads the game that was saved last.
  void LoadAutosavedGame();
  void LoadSavedGame(int slotId);
  /// Opens the present game again in a new scene. Despite the function's name, no other game follows.
  void LoadNextGame();
  void LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad = WindowToLoad::MainMenu,
                    const WindowParameters& parameters = {});
  void ReloadMainMenu() { LoadMainMenu(false); }

  // Requests of the program. They wait until the running load is over.
  /// Reads the open game again, from its slot or from the server.
  void ReloadGameplayScene();
  /// Whether the player has already seen the last moves of the game that is loaded next. If so, they aren't shown
  /// again.
  static inline bool AreLastMovesKnown = false;
  /// Loads the game of the online room that the user is in. Does nothing if he is in none.
  void LoadMultiplayerGame();
  /// Opens the scene that leads into another online room. Does nothing without a connection.
  void LoadMultiplayerIntermediaryScene(bool makeAutoSave, const WindowParameters& parameters);
  void LoadRoomTesterScene();

  /// The slot of a game that could not be read. Only the first call returns it, so that the user is told once.
  static std::optional<int> TakeCrashedSlot() { return Instance().manager.TakeLastLoadCrashedSlotId(); }

private:
  void begin(engine::Routine load);
  engine::Routine work();

  PlatformSceneManager_core manager{*this};
  std::deque<engine::Routine> waiting;
  engine::RoutineHandle worker;
};

/// Adds the loader with its loading screen.
void AddSceneLoaderTemplate(engine::Templates& templates);

}  // namespace game
