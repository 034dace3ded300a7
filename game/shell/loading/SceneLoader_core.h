#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/shell/menu/MainMenuNavigator_core.h"

namespace engine {
class Templates;
}

namespace game {

class LoadingSceneView_core;

/// Leads from one scene of the program to another one, behind a loading screen, and owns the game that is open. A scene
/// is a template "Scenes/NAME", which builds everything in it.
///
/// There is one change at a time. While one runs, most requests are dropped: the user pressed a button twice. Those
/// that the program itself makes wait for their turn.
class SceneLoader_core : public engine::Component {
public:
  static constexpr std::string_view GameplaySceneName = "Gameplay";
  static constexpr std::string_view MainMenuSceneName = "Menu";
  static constexpr std::string_view Template = "Prefabs/Scene Loader Canvas";

  /// That of the program, which lives as long as it.
  static SceneLoader_core& Instance();
  static bool IsInstanceActive();

  engine::Ref<LoadingSceneView_core> LoadingScreen;

  bool IsSceneLoading() const { return worker.IsRunning(); }
  bool IsLoadingScreenVisible() const;
  bool IsInGameplayScene() const { return sceneName == GameplaySceneName; }
  /// Whether the program has that scene.
  bool HasScene(std::string_view name) const;
  /// At once, without a loading screen: the program starts.
  void OpenFirstScene();

  /// Makes the model of a game, or answers none.
  using ModelMaker = std::function<std::unique_ptr<GameModelBase_core>()>;
  void LoadNewGame(ModelMaker makeModel, std::function<void()> callbackOnGameLoad = {});
  /// The open game once more, in a fresh scene.
  void LoadNextGame();
  void LoadAutosavedGame();
  void LoadSavedGame(int slotId);
  void LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad = WindowToLoad::MainMenu);
  void ReloadMainMenu() { LoadMainMenu(false); }

  // These wait.
  /// Reads the open game again from its slot.
  void ReloadGameplayScene();
  void ReloadGameplayScene(ModelMaker makeModel);

  /// The slot of a game that could not be read. Who tells the user takes it, so that he is told once.
  static std::optional<int> TakeCrashedSlot();

protected:
  void OnDestroyed() override;

private:
  void begin(engine::Routine load);
  engine::Routine work();
  engine::Routine loadGame(ModelMaker makeModel, std::function<void()> onLoaded, std::optional<int> slotId);
  engine::Routine loadMenu(bool makeAutoSave, WindowToLoad windowToLoad);
  void open(std::string_view name, std::unique_ptr<GameModelBase_core> model, bool makeAutoSave);
  void reportUnreadableGame() const;

  static std::optional<int> crashedSlot;

  std::unique_ptr<GameModelBase_core> openModel;
  std::string sceneName;
  std::deque<engine::Routine> waiting;
  engine::RoutineHandle worker;
};

/// Adds the loader with its loading screen.
void AddSceneLoaderTemplate(engine::Templates& templates);

}  // namespace game
