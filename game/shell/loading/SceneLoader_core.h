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

/// Whoever wants another scene of the program asks here. There is one change at a time.
class SceneLoader_core : public engine::Component {
public:
  static constexpr std::string_view GameplaySceneName = PlatformSceneManager_core::DefaultGameplaySceneName;
  static constexpr std::string_view Template = "Prefabs/Scene Loader Canvas";

  /// That of the program, which lives as long as it.
  static SceneLoader_core& Instance();
  static bool IsInstanceActive();

  engine::Ref<LoadingSceneView_core> LoadingScreen;
  engine::Ref<IOnlineGameLoader> OnlineService;

  bool IsSceneLoading() const { return worker.IsRunning(); }
  bool IsLoadingScreenVisible() const;
  bool IsInGameplayScene() const { return manager.IsGameplaySceneActive(); }
  /// Whether the program has that scene.
  bool HasScene(std::string_view name) const { return manager.HasScene(name); }
  /// At once, without a loading screen: the program starts.
  void OpenFirstScene() { manager.OpenMainMenu(); }

  // The user asks for these. They are dropped while a scene loads: he pressed a button twice.
  void LoadNewGame(const NewGameData& newGameData, std::function<void()> callbackOnGameLoad = {});
  /// The game that was saved last.
  void LoadAutosavedGame();
  void LoadSavedGame(int slotId);
  /// The open game, in a scene that is made anew.
  void LoadNextGame();
  void LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad = WindowToLoad::MainMenu,
                    const WindowParameters& parameters = {});
  void ReloadMainMenu() { LoadMainMenu(false); }

  // The program asks for these. They wait for their turn.
  /// Reads the open game again, from its slot or from the server.
  void ReloadGameplayScene();
  /// Tells the next scene of a game that the player has seen the last moves: it repeats none.
  static inline bool AreLastMovesKnown = false;
  /// The game of the online room that the user is in. Nothing where he is in none.
  void LoadMultiplayerGame();
  /// Leads into another online room. Nothing without a connection.
  void LoadMultiplayerIntermediaryScene(bool makeAutoSave, const WindowParameters& parameters);
  void LoadRoomTesterScene();

  /// The slot of a game that could not be read. Who tells the user takes it, so that he is told once.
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
