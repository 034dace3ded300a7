#include "game/shell/loading/SceneLoader_core.h"

#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/GameModel.h"
#include "game/services/AnalyticsHelper_core.h"
#include "game/services/LogsSender_core.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

std::string pathOf(std::string_view scene) {
  return "Scenes/" + std::string(scene);
}

}  // namespace

std::optional<int> SceneLoader_core::crashedSlot;

SceneLoader_core& SceneLoader_core::Instance() {
  auto& scene = engine::Scene::Current();
  if (auto* loader = scene.Find<SceneLoader_core>(engine::Search::All)) return *loader;
  return *scene.Create(Template).Find<SceneLoader_core>();
}

bool SceneLoader_core::IsInstanceActive() {
  return engine::Scene::Current().Find<SceneLoader_core>(engine::Search::All) != nullptr;
}

std::optional<int> SceneLoader_core::TakeCrashedSlot() {
  return std::exchange(crashedSlot, {});
}

void SceneLoader_core::OnDestroyed() {
  openModel = nullptr;
}

bool SceneLoader_core::IsLoadingScreenVisible() const {
  return LoadingScreen && LoadingScreen->IsVisible();
}

bool SceneLoader_core::HasScene(std::string_view name) const {
  return GetScene().GetTemplates().Find(pathOf(name)) != nullptr;
}

void SceneLoader_core::OpenFirstScene() {
  open(MainMenuSceneName, nullptr, false);
}

void SceneLoader_core::LoadNewGame(ModelMaker makeModel, std::function<void()> callbackOnGameLoad) {
  if (IsSceneLoading()) return;
  const auto onLoaded = [callbackOnGameLoad = std::move(callbackOnGameLoad)] {
    if (callbackOnGameLoad) callbackOnGameLoad();
    GlobalPrefs_core::Instance().IncreaseStartedGamesCounter();
  };
  begin(loadGame(std::move(makeModel), onLoaded, {}));
}

void SceneLoader_core::LoadNextGame() {
  if (IsSceneLoading()) return;
  begin(loadGame([this] { return std::move(openModel); }, {}, {}));
}

void SceneLoader_core::LoadAutosavedGame() {
  if (IsSceneLoading()) return;
  auto& games = SavedGamesManager::Instance();
  begin(loadGame([&games] { return games.GetLastLocalSavedGameModel(); }, {}, games.GetLastLocalSavedGameSlotId()));
}

void SceneLoader_core::LoadSavedGame(int slotId) {
  if (IsSceneLoading()) return;
  auto& games = SavedGamesManager::Instance();
  begin(loadGame([&games, slotId] { return games.GetLocalSavedGameModel(slotId); }, {}, slotId));
}

void SceneLoader_core::LoadMainMenu(bool makeAutoSave, WindowToLoad windowToLoad) {
  if (!IsSceneLoading()) begin(loadMenu(makeAutoSave, windowToLoad));
}

void SceneLoader_core::ReloadGameplayScene() {
  auto& games = SavedGamesManager::Instance();
  ReloadGameplayScene([&games]() -> std::unique_ptr<GameModelBase_core> {
    const int slotId = games.CurrentOpenedGameId();
    auto model = slotId == -1 ? nullptr : games.GetLocalSavedGameModel(slotId);
    return model ? std::move(model) : games.GetLastLocalSavedGameModel();
  });
}

void SceneLoader_core::ReloadGameplayScene(ModelMaker makeModel) {
  begin(loadGame(std::move(makeModel), {}, SavedGamesManager::Instance().CurrentOpenedGameId()));
}

void SceneLoader_core::begin(engine::Routine load) {
  waiting.push_back(std::move(load));
  if (!worker.IsRunning()) StartLastingRoutine(work(), worker);
}

engine::Routine SceneLoader_core::work() {
  while (!waiting.empty()) {
    auto load = std::move(waiting.front());
    waiting.pop_front();
    co_await load;
  }
}

engine::Routine SceneLoader_core::loadGame(ModelMaker makeModel, std::function<void()> onLoaded,
                                           std::optional<int> slotId) {
  auto showing = LoadingScreen->ShowLoadingScreen();
  co_await showing;
  std::unique_ptr<GameModelBase_core> model;
  engine::RunGuarded("the making of a game", [&] { model = makeModel(); });
  if (!model) {
    if (slotId && *slotId >= 0) crashedSlot = slotId;
    reportUnreadableGame();
    auto menu = loadMenu(false, WindowToLoad::MainMenu);
    co_await menu;
    if (!slotId || *slotId < 0) PopUpWindowWithMessage::ShowUnkownErrorPopUp();
    co_return;
  }
  open(GameplaySceneName, std::move(model), false);
  if (onLoaded) onLoaded();
  auto hiding = LoadingScreen->HideLoadingScreen();
  co_await hiding;
}

engine::Routine SceneLoader_core::loadMenu(bool makeAutoSave, WindowToLoad windowToLoad) {
  auto showing = LoadingScreen->ShowLoadingScreen();
  co_await showing;
  open(MainMenuSceneName, nullptr, makeAutoSave);
  auto* navigator = GetScene().Find<MainMenuNavigator_core>();
  if (navigator && windowToLoad != WindowToLoad::MainMenu) navigator->SwitchToWindow(windowToLoad);
  auto hiding = LoadingScreen->HideLoadingScreen();
  co_await hiding;
}

/// The games change while neither scene lives: the old one saw the old game to its end.
void SceneLoader_core::open(std::string_view name, std::unique_ptr<GameModelBase_core> model, bool makeAutoSave) {
  GetScene().Clear();
  if (makeAutoSave) GameDataManager_core::MakeAutoSave();
  if (!model) SavedGamesManager::Instance().ResetCurrentOpenedId();
  openModel = std::move(model);
  if (openModel) {
    openModel->SetThisInstanceAsCurrent();
    AnalyticsHelper_core::Instance().LogLoadGame(*openModel);
  }
  sceneName = name;
  engine::RunGuarded("a scene", [&] { GetScene().Create(pathOf(name)); });
}

void SceneLoader_core::reportUnreadableGame() const {
  auto* sender = GetNode().Find<LogsSender_core>();
  if (!sender || !GlobalPrefs_core::Instance().SendDiagnosticData.Get()) return;
  sender->SendLogToServer({.Message = "[Log wysłany automatycznie po nieudanym wczytaniu pliku]",
                           .Type = FeedbackType::AutoLog,
                           .SendsLastSave = true,
                           .IncludesDiagnosticData = true});
}

}  // namespace game
