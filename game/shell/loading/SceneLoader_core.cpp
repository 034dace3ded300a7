/*
 * Accepts requests for scenes and runs them strictly one after the other. Each request becomes a
 * routine of PlatformSceneManager_core in the queue waiting, which a single worker empties. User
 * requests are dropped while the worker runs, whereas those of the program are queued.
 */
#include "game/shell/loading/SceneLoader_core.h"

#include "engine/scene/Scene.h"
#include "game/shell/loading/IOnlineGameLoader.h"
#include "game/shell/loading/LoadingSceneView_core.h"

namespace game {

SceneLoader_core& SceneLoader_core::Instance() {
  auto& scene = engine::Scene::Current();
  // An existing loader is reused, since a second one would have its own queue and its own open
  // game.
  if (auto* loader = scene.Find<SceneLoader_core>(engine::Search::All)) return *loader;
  return *scene.Create(Template).Find<SceneLoader_core>();
}

// Only looks, and unlike Instance never builds a loader.
bool SceneLoader_core::IsInstanceActive() {
  return engine::Scene::Current().Find<SceneLoader_core>(engine::Search::All) != nullptr;
}

bool SceneLoader_core::IsLoadingScreenVisible() const {
  return LoadingScreen && LoadingScreen->IsVisible();
}

void SceneLoader_core::LoadNewGame(const NewGameData& newGameData, std::function<void()> callbackOnGameLoad) {
  if (!IsSceneLoading()) begin(manager.LoadNewGame(newGameData, std::move(callbackOnGameLoad)));
}

void SceneLoader_core::LoadAutosavedGame() {
  if (!IsSceneLoading()) begin(manager.LoadAutoSaveGame());
}

void SceneLoader_core::LoadSavedGame(int slotId) {
  if (!IsSceneLoading()) begin(manager.LoadSavedGame(slotId));
}

void SceneLoader_core::LoadNextGame() {
  if (!IsSceneLoading()) begin(manager.LoadNextGame());
}

/// Loads the main menu. The request is ignored while another scene loads, unless the user is leaving a game whose scene
/// still loads: then the menu is loaded afterwards.
void SceneLoader_core::LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad, const WindowParameters& parameters) {
  // The second condition holds as soon as open has set the gameplay scene's name, even before that
  // load is over. The menu then waits in the queue behind it.
  if (!IsSceneLoading() || IsInGameplayScene()) begin(manager.LoadMainMenu(makeAutoSave, windowToLoad, parameters));
}

void SceneLoader_core::ReloadGameplayScene() {
  begin(manager.ReloadGameplayScene());
}

void SceneLoader_core::LoadMultiplayerGame() {
  // The room is checked at the time of the request; the load itself checks the connection again
  // when it fetches the game.
  if (OnlineService && OnlineService->IsConnectedAndInRoom()) begin(manager.LoadMultiplayerGame());
}

void SceneLoader_core::LoadMultiplayerIntermediaryScene(bool makeAutoSave, const WindowParameters& parameters) {
  if (!OnlineService || !OnlineService->IsConnected()) return;
  begin(manager.LoadIntermediarySceneWithParams(makeAutoSave, parameters));
}

void SceneLoader_core::LoadRoomTesterScene() {
  begin(manager.LoadRoomTesterScene());
}

void SceneLoader_core::begin(engine::Routine load) {
  // Queued before the worker is started, because work ends at once on an empty queue.
  waiting.push_back(std::move(load));
  if (!worker.IsRunning()) StartLastingRoutine(work(), worker);
}

engine::Routine SceneLoader_core::work() {
  while (!waiting.empty()) {
    // Taken out of the queue before it is awaited, since begin may append further loads during the
    // wait. The loop condition then finds them.
    auto load = std::move(waiting.front());
    waiting.pop_front();
    co_await load;
  }
}

}  // namespace game
