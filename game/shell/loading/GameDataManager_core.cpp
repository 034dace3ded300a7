#include "game/shell/loading/GameDataManager_core.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/scene/Guard.h"
#include "engine/storage/Assets.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

const GameModelBase_core* gameToSave() {
  const bool canSave = GameDataManager_core::IsGameComplete && !GameDataManager_core::IsTutorialOpen();
  return canSave ? GameModelBase_core::Instance() : nullptr;
}

bool save(SavedGamesManager& games, const GameModelBase_core& model) {
  if (model.GameNetworkMode() == GameNetworkMode::Online) return games.SaveMultiGameModel(model);
  const int slotId = games.CurrentOpenedGameId();
  return slotId == -1 ? games.SaveLocalGameModelOnFreeSlot(model) : games.SaveLocalGameModelOnSlot(model, slotId);
}

}  // namespace

bool GameDataManager_core::IsTutorialOpen() {
  const auto* game = dynamic_cast<const ReadableGame*>(GameModelBase_core::Instance());
  return game && game->GameModeType() == GameModeType::Tutorial;
}

void GameDataManager_core::MakeAutoSave() {
  static const auto mode = GetSaveModeForPlatform(PlatformVerifier::CurrentPlatformType());
  if (mode == SaveMode_core::Synchronous) MakeAutoSaveSync();
  if (mode == SaveMode_core::Asynchronous) MakeAutoSaveAsync();
}

bool GameDataManager_core::MakeAutoSaveSync() {
  const auto* model = gameToSave();
  if (!model) return true;
  bool isSaved = false;
  engine::RunGuarded("Saving", [&] { isSaved = save(SavedGamesManager::Instance(), *model); });
  return isSaved;
}

void GameDataManager_core::MakeAutoSaveAsync() {
  const auto* model = gameToSave();
  if (!model) return;
  const std::shared_ptr<const GameModelBase_core> copy = model->GetCopy();
  SavedGamesManager::SaveInBackground([copy](SavedGamesManager& games) { save(games, *copy); });
}

std::filesystem::path GameDataManager_core::GetPathForAutoSaveFile(bool backLogSave, bool formatedStringLog,
                                                                   bool multiplayerGame) {
  return SaveDataHandler_core::Instance().GetPathForFile(
      fmt::format("{}AUTOSAVE{}{}.gam", backLogSave ? "BACKLOG_" : "", formatedStringLog ? "_FS" : "",
                  multiplayerGame ? "_MULTI" : ""));
}

void GameDataManager_core::TellWhatIsNotSaved() {
  auto& store = SaveDataHandler_core::Instance();
  if (store.TakeUnsavedReport()) PopUpWindowWithMessage::ShowNothingSavedPopUp(store.GetPathForFile("").parent_path());
}

SaveMode_core GameDataManager_core::GetSaveModeForPlatform(PlatformType platformType) {
  constexpr std::string_view asset = "configuration/SaveModeData.json";
  try {
    const auto json = nlohmann::json::parse(engine::ReadAsset(asset).value());
    const auto& platforms = json.at("saveModesPerPlatform");
    const auto platform = platforms.find(std::string(NameOf(platformType)));
    const auto& mode = platform == platforms.end() ? json.at("defaultSaveMode") : *platform;
    return FromName<SaveMode_core>(mode.get<std::string>()).value();
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("{} does not say how games are saved: {}", asset, error.what()));
    return SaveMode_core::Synchronous;
  }
}

}  // namespace game
