#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/foundation/GameModelBase_core.h"
#include "game/shell/menu/MainMenuNavigator_core.h"

namespace game {

class IOnlineGameLoader;
class NewGameData;
class SceneLoader_core;
enum class MapName : int32_t;

/// Puts one scene in the place of another one, behind the loading screen, and owns the open game. SceneLoader_core runs
/// one of these loads at a time.
///
/// A scene is a template "Scenes/NAME", which builds everything in it. A load that fails ends in the main menu, with a
/// message.
class PlatformSceneManager_core {
public:
  static constexpr std::string_view DefaultGameplaySceneName = "Gameplay";
  static constexpr std::string_view DefaultMainMenuSceneName = "Menu";
  static constexpr std::string_view DefaultMultiplayerToMultiplayerIntermediarySceneName = "MultiplayerIntermediary";
  static constexpr std::string_view DefaultRoomTesterSceneName = "RoomsTester";

  explicit PlatformSceneManager_core(SceneLoader_core& requester) : requester(requester) {}

  bool HasScene(std::string_view name) const;
  bool IsGameplaySceneActive() const { return sceneName == DefaultGameplaySceneName; }
  /// Opens the main menu when the program starts, without a loading screen.
  void OpenMainMenu();

  engine::Routine LoadNewGame(const NewGameData& newGameData, std::function<void()> callbackOnGameLoad);
  /// Loads the game that was saved last.
  engine::Routine LoadAutoSaveGame();
  engine::Routine LoadSavedGame(int slotId);
  engine::Routine LoadNextGame();
  engine::Routine LoadMultiplayerGame();
  /// Reads the open game again. Does nothing when the game has been left meanwhile.
  engine::Routine ReloadGameplayScene();
  engine::Routine LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad, WindowParameters parameters = {});
  /// Opens the scene that leads into another online room. The loading screen stays visible until the next load is over.
  engine::Routine LoadIntermediarySceneWithParams(bool makeAutoSave, WindowParameters parameters);
  engine::Routine LoadRoomTesterScene();

  /// The slot of the last game that could not be read. Only the first call returns the slot, because another game may
  /// be saved there later.
  std::optional<int> TakeLastLoadCrashedSlotId() { return std::exchange(lastLoadCrashedSlotId, {}); }

private:
  /// Creates or reads the game that is to be opened. Returns null if there is none.
  using ModelMaker = std::function<std::unique_ptr<GameModelBase_core>()>;

  /// Opens the game that `makeModel` returns. `board` is Invalid if only the game itself tells the map.
  engine::Routine LoadGameplaySceneWithGameModel(MapName board, ModelMaker makeModel, std::function<void()> onLoaded);
  engine::Routine loadMainMenuAfterFailure();
  std::unique_ptr<GameModelBase_core> readSavedGame(int slotId);
  void sendLogWhenLoadingFailed() const;

  bool SceneCleanup(bool makeAutoSave);
  void setGame(std::unique_ptr<GameModelBase_core> model);
  bool open(std::string_view name);
  IOnlineGameLoader* connectedService() const;

  SceneLoader_core& requester;
  std::unique_ptr<GameModelBase_core> openModel;
  std::string sceneName;
  std::optional<int> lastLoadCrashedSlotId;
};

}  // namespace game
