/*
 * Carries out each scene change as a coroutine: cover the screen, clear the old scene, settle
 * which game is open, build the new scene from its template, uncover. The functions that load a
 * game differ in the maker they pass to LoadGameplaySceneWithGameModel, which runs it only after
 * the old scene and game are gone. A null game or a scene that can't be built leads through
 * loadMainMenuAfterFailure to the menu. The loads share openModel, sceneName and
 * lastLoadCrashedSlotId, so they must not overlap.
 */
#include "game/shell/loading/PlatformSceneManager_core.h"

#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/foundation/TestSettings_core.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/NewGameData.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/services/web/LocalizationDownloader.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/GameplayToOnlineRoomTransitionController_core.h"
#include "game/shell/loading/IOnlineGameLoader.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

std::string pathOf(std::string_view scene) {
  return "Scenes/" + std::string(scene);
}

void logLoadedGame() {
  AnalyticsHelper_core::Instance().LogLoadGame(*GameModelBase_core::Instance());
}

// The map is taken from a complete save record, which the model fills for this purpose.
MapName boardOf(const GameModelBase_core& model) {
  SavedGameData record;
  model.FillSavedGameData(record);
  return record.SaveMap;
}

// With three saved games, slots 0 to 2 are looked up, while -1 or 3 gives Invalid. The loading
// screen then shows the harbour until the game itself has been read.
MapName boardOnSlot(int slotId) {
  const auto& games = SavedGamesManager::Instance().SavedLocalGamesData();
  return slotId >= 0 && slotId < std::ssize(games) ? games[slotId].SaveMap : MapName::Invalid;
}

}  // namespace

bool PlatformSceneManager_core::HasScene(std::string_view name) const {
  // Builds the same path as open, so a name found here is one that open can look up.
  return requester.GetScene().GetTemplates().Find(pathOf(name)) != nullptr;
}

void PlatformSceneManager_core::OpenMainMenu() {
  open(DefaultMainMenuSceneName);
}

engine::Routine PlatformSceneManager_core::LoadNewGame(const NewGameData& newGameData,
                                                       std::function<void()> callbackOnGameLoad) {
  // Both lambdas hold their own copy of the data, because they run after the loading screen has
  // faded in, when the caller's object may no longer exist.
  return LoadGameplaySceneWithGameModel(
      newGameData.MapName, [newGameData] { return std::make_unique<GameModel>(newGameData); },
      [newGameData, callbackOnGameLoad = std::move(callbackOnGameLoad)] {
        if (callbackOnGameLoad) callbackOnGameLoad();
        GlobalPrefs_core::Instance().IncreaseStartedGamesCounter();
        AnalyticsHelper_core::Instance().LogStartGame(newGameData);
      });
}

engine::Routine PlatformSceneManager_core::LoadAutoSaveGame() {
  // This isn't a coroutine, so the slot is chosen when the load is requested, not when its turn
  // comes.
  return LoadSavedGame(SavedGamesManager::Instance().GetLastLocalSavedGameSlotId());
}

engine::Routine PlatformSceneManager_core::LoadSavedGame(int slotId) {
  return LoadGameplaySceneWithGameModel(
      boardOnSlot(slotId), [this, slotId] { return readSavedGame(slotId); }, logLoadedGame);
}

engine::Routine PlatformSceneManager_core::LoadNextGame() {
  if (!openModel) co_return;
  // The map has to be read before the next line moves the model away.
  const MapName board = boardOf(*openModel);
  // Moving the game out of openModel keeps it alive when the load clears that member. The shared
  // pointer is needed because std::function accepts only copyable callables, and a lambda that
  // holds a unique_ptr isn't copyable.
  const auto kept = std::make_shared<std::unique_ptr<GameModelBase_core>>(std::move(openModel));
  auto load = LoadGameplaySceneWithGameModel(
      board, [kept] { return std::move(*kept); }, [] {});
  co_await load;
}

engine::Routine PlatformSceneManager_core::LoadMultiplayerGame() {
  // The map is known only when the server has answered, so the harbour is shown first and
  // ShowBoard replaces it.
  return LoadGameplaySceneWithGameModel(
      MapName::Invalid,
      [this] {
        auto* service = connectedService();
        // Without a connection there is no model, and the load ends in the menu like any other
        // failed one.
        auto model = service ? service->LoadGameModelFromServer() : nullptr;
        if (model) SavedGamesManager::Instance().SaveMultiGameModel(*model);
        return model;
      },
      logLoadedGame);
}

engine::Routine PlatformSceneManager_core::ReloadGameplayScene() {
  if (!IsGameplaySceneActive() || !openModel) co_return;
  DebugLogger_core::Log("Reload gameplay scene");
  // Runs after openModel has been cleared, so it relies on the opened id alone. That id is still
  // set, because setGame, which may reset it, follows later. If nothing can be read for it, the
  // last saved slot is tried.
  const auto readOpenGame = [this] {
    auto& games = SavedGamesManager::Instance();
    auto model = games.GetLocalSavedGameModel(games.CurrentOpenedGameId());
    return model ? std::move(model) : readSavedGame(games.GetLastLocalSavedGameSlotId());
  };
  // Network mode and map are read now, since the load destroys the model they come from.
  const bool isOnline = openModel->GameNetworkMode() == GameNetworkMode::Online;
  auto load = isOnline ? LoadMultiplayerGame()
                       : LoadGameplaySceneWithGameModel(boardOf(*openModel), readOpenGame, logLoadedGame);
  co_await load;
}

engine::Routine PlatformSceneManager_core::LoadGameplaySceneWithGameModel(MapName board, ModelMaker makeModel,
                                                                          std::function<void()> onLoaded) {
  // For a game without a known map this shows the harbour. If the screen is already up, it returns
  // at once.
  auto showing = requester.LoadingScreen->ShowLoadingScreen(board);
  co_await showing;
  SceneCleanup(false);
  // Destroys the old game first. Otherwise an error report about an unreadable new game would contain the old game.
  openModel = nullptr;
  std::unique_ptr<GameModelBase_core> model;
  // If the making fails, model stays null and the load continues to the failure branch instead of
  // ending behind the loading screen.
  engine::RunGuarded("The making of a game", [&] { model = makeModel(); });
  // Moves of other players that arrive from now on wait until the scene is open.
  auto* service = connectedService();
  if (service) service->SetBackgroundService(true);
  // Remembered here because the model is moved into setGame before the value is needed again.
  const bool hasModel = model != nullptr;
  if (hasModel) {
    // Changes nothing if the map announced at the start was right, as ShowBoard compares it with
    // the one shown.
    auto known = requester.LoadingScreen->ShowBoard(boardOf(*model));
    co_await known;
  }
  // Comes before open, so that the model is already the current one while the scene is built. A
  // null model is passed on too, which resets the opened slot.
  setGame(std::move(model));

  // Without a model the gameplay scene isn't even tried, and sceneName keeps its old value until
  // the menu opens.
  const bool isOpen = hasModel && open(DefaultGameplaySceneName);
  // Uses the pointer from before and doesn't ask for the connection again. Otherwise a connection
  // lost during the load would leave the background state switched on.
  if (service) service->SetBackgroundService(false);
  if (!isOpen) {
    auto menu = loadMainMenuAfterFailure();
    co_await menu;
    co_return;
  }

  // Runs while the loading screen still covers the scene. Its result is ignored: a failure in a
  // counter or callback must not undo a game that is open.
  engine::RunGuarded("What follows the load of a game", onLoaded);
  auto hiding = requester.LoadingScreen->HideLoadingScreen();
  co_await hiding;
  if (requester.OnlineService) requester.OnlineService->RequestStopSystemLoops();
}

engine::Routine PlatformSceneManager_core::LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad,
                                                        WindowParameters parameters) {
  auto showing = requester.LoadingScreen->ShowLoadingScreen(MapName::Invalid);
  co_await showing;
  // Has to precede setGame(nullptr), which destroys the game that is to be saved.
  const bool isSaved = SceneCleanup(makeAutoSave);
  setGame(nullptr);
  open(DefaultMainMenuSceneName);
  if (requester.OnlineService) requester.OnlineService->RequestStartSystemLoops();
  // Searched after open, because the navigator belongs to the new scene. If the menu could not be
  // built there is none, and the switch is skipped.
  auto* navigator = requester.GetScene().Find<MainMenuNavigator_core>();
  if (navigator && windowToLoad != WindowToLoad::MainMenu) {
    navigator->SwitchToWindow(windowToLoad, nullptr, parameters);
  }
  // Waits until the menu has been opened. Without a requested save isSaved is true, so no message
  // appears.
  if (!isSaved) PopUpWindowWithMessage::ShowUnkownErrorPopUp();
  auto hiding = requester.LoadingScreen->HideLoadingScreen();
  co_await hiding;
}

engine::Routine PlatformSceneManager_core::loadMainMenuAfterFailure() {
  // Read before the menu loads, because TakeLastLoadCrashedSlotId empties the slot. Afterwards an
  // empty value could also mean that somebody has taken it, and the user would get a second
  // message.
  const bool menuTellsWhy = lastLoadCrashedSlotId.has_value();
  auto menu = LoadMainMenu(false, WindowToLoad::MainMenu);
  co_await menu;
  if (!menuTellsWhy) PopUpWindowWithMessage::ShowUnkownErrorPopUp();
}

engine::Routine PlatformSceneManager_core::LoadIntermediarySceneWithParams(bool makeAutoSave,
                                                                           WindowParameters parameters) {
  auto showing = requester.LoadingScreen->ShowLoadingScreen(MapName::Invalid);
  co_await showing;
  SceneCleanup(makeAutoSave);
  const bool isOpen = open(DefaultMultiplayerToMultiplayerIntermediarySceneName);
  using Controller = GameplayToOnlineRoomTransitionController_core;
  // Null both when the scene failed and when it contains no controller; either way the user ends
  // in the menu.
  auto* controller = isOpen ? requester.GetScene().Find<Controller>() : nullptr;
  if (!controller) {
    auto menu = loadMainMenuAfterFailure();
    co_await menu;
    co_return;
  }
  // Joins the room in the next frame, when this load is over, because joining may request another load at once.
  const auto proceed = [controller, parameters] { controller->ProceedJoinToRoom(parameters); };
  controller->StartRoutine(engine::Later(engine::NextFrame(), proceed));
}

engine::Routine PlatformSceneManager_core::LoadRoomTesterScene() {
  auto showing = requester.LoadingScreen->ShowLoadingScreen(MapName::Invalid);
  co_await showing;
  SceneCleanup(false);
  open(DefaultRoomTesterSceneName);
  auto hiding = requester.LoadingScreen->HideLoadingScreen();
  co_await hiding;
}

// Returns the game on the slot, or null after noting the slot and sending a log. An unreadable
// slot 2 is remembered as 2. For -1 there is no slot to name, so the value stays empty and
// loadMainMenuAfterFailure shows the general message.
std::unique_ptr<GameModelBase_core> PlatformSceneManager_core::readSavedGame(int slotId) {
  auto model = SavedGamesManager::Instance().GetLocalSavedGameModel(slotId);
  // Forgets an earlier failure, so that a slot reported later belongs to this attempt.
  lastLoadCrashedSlotId.reset();
  if (model) return model;
  if (slotId >= 0) lastLoadCrashedSlotId = slotId;
  sendLogWhenLoadingFailed();
  return nullptr;
}

void PlatformSceneManager_core::sendLogWhenLoadingFailed() const {
  // Nothing is sent during developer tests, nor below without the user's consent to diagnostic
  // data.
  if (TestSettings_core::TestingDeveloper != TestingDeveloper::NoTests) return;
  auto* sender = requester.GetNode().Find<LogsSender_core>();
  if (!sender || !GlobalPrefs_core::Instance().SendDiagnosticData.Get()) return;
  sender->SendLogToServer({.Message = "[Log wysłany automatycznie po nieudanym wczytaniu pliku]",
                           .Type = FeedbackType::AutoLog,
                           .SendsLastSave = true,
                           .IncludesDiagnosticData = true});
}

/// Destroys the old scene and then saves the game, which nothing can change any more. Returns false if saving failed.
bool PlatformSceneManager_core::SceneCleanup(bool makeAutoSave) {
  DebugLogger_core::Log("Scene Cleanup");
  requester.GetScene().Clear();
  // False means only that a requested save failed; without a request the save isn't tried and the
  // result is true.
  return !makeAutoSave || GameDataManager_core::MakeAutoSaveSync();
}

/// Sets the open game. If it isn't a local game, no slot counts as open any more.
void PlatformSceneManager_core::setGame(std::unique_ptr<GameModelBase_core> model) {
  // The assignment also destroys the game that was open before.
  openModel = std::move(model);
  if (openModel) {
    openModel->SetThisInstanceAsCurrent();
    AnalyticsHelper_core::Instance().SetStartOrLoadGameKeys(*openModel);
  }
  if (!openModel || openModel->GameNetworkMode() == GameNetworkMode::Online) {
    SavedGamesManager::Instance().ResetCurrentOpenedId();
  }
}

bool PlatformSceneManager_core::open(std::string_view name) {
  // Set before the scene is built, so IsGameplaySceneActive is already true while the gameplay
  // scene is still loading. SceneLoader_core::LoadMainMenu depends on this to accept a user who
  // leaves at that moment.
  sceneName = name;
  LocalizationDownloader::Instance().DownloadLocalizationFile();
  return engine::RunGuarded("The scene " + sceneName, [&] { requester.GetScene().Create(pathOf(name)); });
}

// Combines both checks, so callers test a single pointer for a missing service and for a lost
// connection.
IOnlineGameLoader* PlatformSceneManager_core::connectedService() const {
  auto* service = requester.OnlineService.Get();
  return service && service->IsConnected() ? service : nullptr;
}

}  // namespace game
