#include "game/shell/loading/GameDataManager_core.h"

#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"
#include "engine/scene/TakeOut.h"
#include "game/rules/model/GameModel.h"

namespace game {

GameDataManager_core::GameDataManager_core(engine::Scene& scene)
    : saveMode(ScriptableSaveMode::Load().GetSaveModeForPlatform(PlatformVerifier::CurrentPlatformType())),
      frames(scene.During(engine::Phase::Routines).Subscribe([this] { finishReadySaves(); })) {}

GameDataManager_core& GameDataManager_core::Instance() {
  return engine::Scene::Current().Service<GameDataManager_core>();
}

void GameDataManager_core::MakeAutoSave() {
  if (saveMode == SaveMode_core::Synchronous) MakeAutoSaveSync();
  if (saveMode == SaveMode_core::Asynchronous) MakeAutoSaveAsync();
}

bool GameDataManager_core::MakeAutoSaveSync() {
  const auto* model = gameToSave();
  if (!model) return true;
  bool isSaved = false;
  engine::RunGuarded("Saving", [&] { isSaved = write(*model, SavedGamesManager::GetStringFromGameModel(*model)); });
  if (isSaved) newestWritten = ++lastNumber;
  return isSaved;
}

void GameDataManager_core::MakeAutoSaveAsync() {
  if (const auto* model = gameToSave()) {
    running.push_back({++lastNumber, SavedGamesManager::GetStringFromGameModelUsingAnotherThread(model->GetCopy())});
  }
}

void GameDataManager_core::FinishSaves() {
  for (auto& save : std::exchange(running, {})) finish(save);
}

GameModelBase_core* GameDataManager_core::gameToSave() {
  auto* model = GameModelBase_core::Instance();
  const auto* game = dynamic_cast<const GameModel*>(model);
  return game && game->GameModeType() == GameModeType::Tutorial ? nullptr : model;
}

bool GameDataManager_core::write(const GameModelBase_core& model, std::string_view text) {
  auto& games = SavedGamesManager::Instance();
  if (model.GameNetworkMode() == GameNetworkMode::Online) return games.SaveMultiGameModel(text, model);
  // An earlier save may have found a slot for this game meanwhile.
  const int slotId = games.CurrentOpenedGameId();
  return slotId == -1 ? games.SaveLocalGameModelOnFreeSlot(text, model)
                      : games.SaveLocalGameModelOnSlot(text, slotId, model);
}

/// A save that is done after a later one is of no use.
void GameDataManager_core::finish(BackgroundSave& save) {
  const auto [model, text] = save.Text.get();
  if (save.Number > newestWritten && write(*model, text)) newestWritten = save.Number;
}

void GameDataManager_core::finishReadySaves() {
  const auto isReady = [](const BackgroundSave& save) {
    return save.Text.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  };
  for (auto& save : engine::TakeOut(running, isReady)) finish(save);
}

}  // namespace game
