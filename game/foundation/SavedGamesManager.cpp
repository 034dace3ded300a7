/*
 * Keeps two lists of saved games, one for the local slots and one for the online game, and stores
 * each in an index file beside the game files. A save first takes over what another copy of the
 * program has stored, then writes a mark, the game and the index, and last removes the marks. If
 * that is interrupted, load() finds the mark at the next start and describes the game from its own
 * file. A save may run in the background; Instance() waits for it, so the caller never shares the
 * manager with it. `backgroundSave` itself has no lock, so the static functions belong on one
 * thread.
 */
#include "game/foundation/SavedGamesManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

namespace {

/// The game that was saved last. Null if there is none.
const SavedGameData* newest(const std::vector<SavedGameData>& games) {
  const auto found = std::ranges::max_element(games, {}, &SavedGameData::LastSavedDate);
  // Free slots have the date -1, so a list with nothing but free slots gives null.
  return found != games.end() && found->LastSavedDate > 0 ? &*found : nullptr;
}

void describe(const GameModelBase_core& model, const std::string& fileName, int64_t savedDate, SavedGameData& record) {
  record.GameModelJsonFileName = fileName;
  record.LastSavedDate = savedDate;
  // A first save also counts as opening the game. Later saves keep the date, because only -1 is
  // replaced.
  if (record.LastOpenedDate == -1) record.LastOpenedDate = record.LastSavedDate;
  record.SaveName = model.GameName();
  model.FillSavedGameData(record);
}

int64_t changeDateOf(const std::filesystem::path& file) {
  // The file clock may count from another moment than 1970, so the time is converted to the system
  // clock first. The result is then comparable with LastSavedDate.
  const auto changed = std::chrono::file_clock::to_sys(std::filesystem::last_write_time(file));
  return std::chrono::duration_cast<std::chrono::milliseconds>(changed.time_since_epoch()).count();
}

}  // namespace

std::unique_ptr<SavedGamesManager> SavedGamesManager::instance;
std::future<void> SavedGamesManager::backgroundSave;

SavedGamesManager& SavedGamesManager::Instance() {
  // get() also makes the future invalid, so later calls don't wait again. SetInstance must have
  // provided a manager before the next line.
  if (backgroundSave.valid()) backgroundSave.get();
  return *instance;
}

void SavedGamesManager::SetInstance(std::unique_ptr<SavedGamesManager> manager) {
  // A running save holds a reference to the old manager, which therefore must not be destroyed
  // before the save ends.
  if (backgroundSave.valid()) backgroundSave.get();
  instance = std::move(manager);
}

void SavedGamesManager::SaveInBackground(std::function<void(SavedGamesManager&)> save) {
  // Instance() is called here on the calling thread, so an earlier save has ended before the new
  // one starts. `save` must use the manager it receives: calling Instance() inside it would wait
  // for itself.
  backgroundSave = std::async(std::launch::async, [&manager = Instance(), save = std::move(save)] {
    try {
      save(manager);
    } catch (const std::exception& error) {
      // Caught here because get() would otherwise throw the exception at whoever calls Instance()
      // next.
      DebugLogger_core::LogError(fmt::format("The game is not saved: {}", error.what()));
    }
  });
}

SavedGamesManager::SavedGamesManager(SaveDataHandler_core& store, ModelFactory modelFactory)
    : store(store),
      modelFactory(std::move(modelFactory)),
      local{"savedGamesData.meta", {}},
      online{"savedMultiGamesData.meta", {"SAVE_MULTI.gam"}} {
  // The file names must be complete before load(), since their number sets the size of the list
  // and their order gives the slots.
  for (int slot = 0; slot < MaxSavedGamesCount; ++slot) {
    local.GameFileNames.push_back(GetLocalSavedGameFileName(slot));
  }
  load(local);
  load(online);
}

SavedGamesManager::~SavedGamesManager() = default;

std::optional<std::vector<SavedGameData>> SavedGamesManager::read(const Index& index) const {
  auto stored = store.LoadSerializableObjectFromFile<SavedGameDataCollection>(store.GetPathForFile(index.FileName));
  if (!stored) return std::nullopt;
  // Makes the list fit the slots, so that callers may use a slot number as an index. If the file
  // lists three games for five slots, two empty entries are added; surplus entries are dropped.
  stored->SavedGamesData.resize(index.GameFileNames.size());
  for (size_t i = 0; i < index.GameFileNames.size(); ++i) {
    // Ignores the file name in the index, since in a damaged index it could lead to a file outside of the folder.
    auto& game = stored->SavedGamesData[i];
    if (!game.IsEmpty()) game.GameModelJsonFileName = index.GameFileNames[i];
  }
  return std::move(stored->SavedGamesData);
}

void SavedGamesManager::load(Index& index) {
  auto stored = read(index);
  // At a first start there is no index file, and PutAside does nothing.
  if (!stored) store.PutAside(store.GetPathForFile(index.FileName));
  index.Games = stored.value_or(std::vector<SavedGameData>(index.GameFileNames.size()));

  bool isChanged = false;
  for (size_t i = 0; i < index.Games.size(); ++i) {
    const auto& fileName = index.GameFileNames[i];
    // With a readable index, only marked games are examined. Without one, each game file is tried,
    // and the list is rebuilt from those that can be read.
    if (stored && !std::filesystem::exists(markOfUnlistedGame(fileName))) continue;
    const auto model = loadModel(fileName);
    if (!model) {
      // Keeps an unreadable game under another name, so that the next save on this slot doesn't
      // overwrite it.
      store.PutAside(store.GetPathForFile(fileName));
      continue;
    }
    // The time of the real save is not known here, so the file's last change stands in for it.
    describe(*model, fileName, changeDateOf(store.GetPathForFile(fileName)), index.Games[i]);
    isChanged = true;
  }
  if (isChanged) write(index);
}

/// Reads the index again, since another copy of the program may have saved or deleted games meanwhile.
void SavedGamesManager::refresh(Index& index) {
  const auto stored = read(index);
  if (!stored) return;
  for (size_t i = 0; i < index.Games.size(); ++i) {
    // A mark means that the stored index is behind the game file, for example because writing the
    // index failed. The entry in memory is then the newer one and stays.
    const bool isListed = !std::filesystem::exists(markOfUnlistedGame(index.GameFileNames[i]));
    // With equal dates the entry in memory stays too, and with it a LastOpenedDate that is not
    // stored yet.
    if (isListed && (*stored)[i].LastSavedDate != index.Games[i].LastSavedDate) index.Games[i] = (*stored)[i];
  }
}

bool SavedGamesManager::write(const Index& index) {
  try {
    store.SaveSerializableObjectToFile(SavedGameDataCollection(index.Games), store.GetPathForFile(index.FileName));
    // The marks go only after the index is stored. If the program ends in between, the marks that
    // remain merely make load() describe those games again.
    for (const auto& fileName : index.GameFileNames) store.Files().Remove(markOfUnlistedGame(fileName));
    return true;
  } catch (const std::system_error& error) {
    store.ReportUnsaved("The list of saved games is not saved", error);
    return false;
  }
}

/// The path of an empty file that marks a saved game which isn't in the index yet. The mark is written before the game,
/// and removed when the index contains the game.
std::filesystem::path SavedGamesManager::markOfUnlistedGame(std::string_view fileName) const {
  return store.GetPathForFile(std::string(fileName) + ".unlisted");
}

bool SavedGamesManager::save(Index& index, size_t place, std::string_view text, const GameModelBase_core& model) {
  // SaveJsonToFile doesn't throw for empty text but leaves the file as it is. Without this check,
  // the index would describe a game that was not written.
  if (text.empty()) return false;
  // Refuses to save a damaged game, which must not take the place of the last intact one.
  if (const auto fault = model.Fault(); !fault.empty()) {
    DebugLogger_core::LogError(fmt::format("The game is not saved: it holds {}", fault));
    return false;
  }
  // The whole index is written below. Without this step, that would undo what another copy of the
  // program has saved or deleted.
  refresh(index);
  const auto& fileName = index.GameFileNames[place];
  try {
    // Removes the file of a deleted game before the mark is written. With a mark beside it, the file would count as a
    // saved game.
    if (index.Games[place].IsEmpty()) store.Files().Remove(store.GetPathForFile(fileName));
    store.Files().Write(markOfUnlistedGame(fileName), "");
    store.SaveJsonToFile(text, store.GetPathForFile(fileName));
  } catch (const std::system_error& error) {
    store.ReportUnsaved("The game is not saved", error);
    return false;
  }
  // Changes the entry only after the game is on the disk, so a failed save leaves the list
  // describing the earlier game.
  describe(model, fileName, GlobalConsts_core::NowTimeInMilliseconds(), index.Games[place]);
  // If the index can't be written, the next start of the program finds the game by its mark, and adds it to the index.
  write(index);
  return true;
}

std::unique_ptr<GameModelBase_core> SavedGamesManager::loadModel(std::string_view fileName) const {
  const auto file = store.GetPathForFile(fileName);
  // Null if the file is missing or damaged, or if `modelFactory` throws on both attempts.
  return SaveDataHandler_core::LoadFromJSONString(store.LoadJsonFromFile(file), file.string(), modelFactory);
}

void SavedGamesManager::SetCurrendOpenedId(int slotId) {
  if (isLocalSlot(slotId)) currentOpenedGameId = slotId;
}

int SavedGamesManager::GetFreeLocalSlotId() const {
  const auto free = std::ranges::find_if(local.Games, &SavedGameData::IsEmpty);
  return free == local.Games.end() ? -1 : static_cast<int>(free - local.Games.begin());
}

int SavedGamesManager::GetOldestLocalSlotId() const {
  int oldest = -1;
  for (int slot = 0; slot < MaxSavedGamesCount; ++slot) {
    // Free slots are skipped because their date, -1, would be older than that of any saved game.
    // If two games have the same date, the lower slot is chosen, and without games the result is
    // -1.
    if (local.Games[slot].IsEmpty()) continue;
    if (oldest == -1 || local.Games[slot].LastSavedDate < local.Games[oldest].LastSavedDate) oldest = slot;
  }
  return oldest;
}

int SavedGamesManager::GetLastLocalSavedGameSlotId() const {
  const auto* game = GetLastLocalSavedGameData();
  // The pointer leads into `local.Games`, so its distance from the start is the slot number.
  return game ? static_cast<int>(game - local.Games.data()) : -1;
}

int SavedGamesManager::GetIdOfLocalFile(std::string_view fileName) const {
  const auto found = std::ranges::find(local.Games, fileName, &SavedGameData::GameModelJsonFileName);
  // Free slots have an empty file name, so an empty `fileName` would match the first of them and
  // has to be ruled out.
  return fileName.empty() || found == local.Games.end() ? -1 : static_cast<int>(found - local.Games.begin());
}

const SavedGameData* SavedGamesManager::GetLastLocalSavedGameData() const {
  // The result points into the list, so a later save, refresh or deletion can change what it
  // shows.
  return newest(local.Games);
}

const SavedGameData* SavedGamesManager::GetLastLocalOrMultiSavedGameData() const {
  const auto* localGame = newest(local.Games);
  const auto* onlineGame = newest(online.Games);
  if (!localGame || !onlineGame) return localGame ? localGame : onlineGame;
  // With equal dates the local game wins.
  return onlineGame->LastSavedDate > localGame->LastSavedDate ? onlineGame : localGame;
}

bool SavedGamesManager::IsAnyLocalGameFinished() const {
  // Only the game that was saved last counts. If an older one is finished and this one is not, the
  // answer is false.
  const auto* game = GetLastLocalSavedGameData();
  return game && game->IsFinished;
}

std::string SavedGamesManager::GetLocalSavedGameFileName(int slotId) {
  // Slot 3 gives SAVE_03.gam. Other names would no longer find games that are already stored.
  return fmt::format("SAVE_{:02}.gam", slotId);
}

bool SavedGamesManager::SaveLocalGameModelOnSlot(const GameModelBase_core& model, int slotId) {
  return SaveLocalGameModelOnSlot(GetStringFromGameModel(model), slotId, model);
}

// `gameModelText` must be the text of `model`: save() writes the text, but checks the model and
// takes the summary from it.
bool SavedGamesManager::SaveLocalGameModelOnSlot(std::string_view gameModelText, int slotId,
                                                 const GameModelBase_core& model) {
  DebugLogger_core::Log(fmt::format("SaveLocalGameModelOnSlot: {}", slotId));
  if (!isLocalSlot(slotId)) return false;
  // Has to come before save(), whose refresh would make a slot that another copy has just taken
  // look like one that this run knew to be in use.
  const int place = findPlaceFor(slotId);
  if (place == -1) {
    store.ReportUnsaved("The game is not saved", std::runtime_error("another copy of the program took the last place"));
    return false;
  }
  if (!save(local, static_cast<size_t>(place), gameModelText, model)) return false;
  // The game may have moved to another slot than `slotId`, so later saves have to follow `place`.
  currentOpenedGameId = place;
  return true;
}

/// The slot on which a game is to be saved. If the wanted one was free, but another copy of the program has begun a
/// game there meanwhile, returns another free slot, or -1 if there is none.
int SavedGamesManager::findPlaceFor(int slotId) const {
  // Reads the stored index without changing `local`, because the two must be compared. If it can't
  // be read, the list in memory decides alone.
  const auto stored = read(local);
  const auto isFree = [&](int slot) {
    const auto index = static_cast<size_t>(slot);
    return local.Games[index].IsEmpty() && (!stored || (*stored)[index].IsEmpty());
  };
  // A slot that this run already knows to be in use is overwritten as wanted. If slot 2 is free in
  // memory but taken in the stored index, the loop below returns the first slot that is free in
  // both.
  if (!local.Games[static_cast<size_t>(slotId)].IsEmpty() || isFree(slotId)) return slotId;
  for (int slot = 0; slot < MaxSavedGamesCount; ++slot) {
    if (isFree(slot)) return slot;
  }
  return -1;
}

bool SavedGamesManager::SaveLocalGameModelOnFreeSlot(const GameModelBase_core& model) {
  // Lets games that another copy has saved count as taken before a slot is chosen. If none is
  // free, the oldest game is replaced.
  refresh(local);
  const int free = GetFreeLocalSlotId();
  return SaveLocalGameModelOnSlot(model, free == -1 ? GetOldestLocalSlotId() : free);
}

bool SavedGamesManager::SaveMultiGameModel(const GameModelBase_core& model) {
  return SaveMultiGameModel(GetStringFromGameModel(model), model);
}

bool SavedGamesManager::SaveMultiGameModel(std::string_view gameModelText, const GameModelBase_core& model) {
  // The online list has a single place, 0. The current local slot stays as it is.
  return save(online, 0, gameModelText, model);
}

bool SavedGamesManager::DeleteLocalSavedGame(std::string_view fileName) {
  return DeleteLocalSavedGameAtSlot(GetIdOfLocalFile(fileName));
}

bool SavedGamesManager::DeleteLocalSavedGameAtSlot(int slotId) {
  if (!isLocalSlot(slotId)) return false;
  refresh(local);
  // Clears only the entry. The game file stays on the disk until the next save on this slot
  // removes it.
  local.Games[static_cast<size_t>(slotId)] = {};
  return write(local);
}

bool SavedGamesManager::PutAsideLocalSavedGame(int slotId) {
  // The order matters: if the file can't be renamed, the entry stays and the game is still listed.
  return isLocalSlot(slotId) && store.PutAside(store.GetPathForFile(GetLocalSavedGameFileName(slotId))) &&
         DeleteLocalSavedGameAtSlot(slotId);
}

std::unique_ptr<GameModelBase_core> SavedGamesManager::GetLocalSavedGameModel(int slotId) {
  // This game is loaded by its fixed name and has no entry in `local`, so the slot opened before
  // must no longer count as current.
  if (slotId == FeedbackSaveSlotId) {
    ResetCurrentOpenedId();
    return loadModel(FeedbackSaveFileName);
  }
  if (!isLocalSlot(slotId) || local.Games[static_cast<size_t>(slotId)].IsEmpty()) return nullptr;
  auto& game = local.Games[static_cast<size_t>(slotId)];
  auto model = loadModel(game.GameModelJsonFileName);
  if (!model) return nullptr;
  // Changes the list in memory only. The date reaches the index file with the next write of the
  // local list.
  game.LastOpenedDate = GlobalConsts_core::NowTimeInMilliseconds();
  currentOpenedGameId = slotId;
  return model;
}

std::unique_ptr<GameModelBase_core> SavedGamesManager::GetLastLocalOrMultiSavedGameModel() const {
  const auto* game = GetLastLocalOrMultiSavedGameData();
  // One call serves both kinds of game, since local and online files lie in the same folder.
  // Neither the opening date nor the current slot changes.
  return game ? loadModel(game->GameModelJsonFileName) : nullptr;
}

std::string SavedGamesManager::GetLocalSavedGameModelStringFromFile(int slotId) const {
  if (!isLocalSlot(slotId) || local.Games[static_cast<size_t>(slotId)].IsEmpty()) return {};
  // Returns the text without building a model from it, so text that is not empty may still fail to
  // load as a game.
  return store.LoadJsonFromFile(store.GetPathForFile(local.Games[static_cast<size_t>(slotId)].GameModelJsonFileName));
}

std::unique_ptr<GameModelBase_core> SavedGamesManager::GetGameModelFromString(std::string_view text) const {
  // The second argument only names the source in the log. The result is null if the text can't be
  // read.
  return SaveDataHandler_core::LoadFromJSONString(text, "A received game", modelFactory);
}

std::string SavedGamesManager::GetStringFromGameModel(const GameModelBase_core& model) {
  // Gives the bare record. SaveJsonToFile adds the file format, and GetGameModelFromString reads
  // the text as it is.
  return FromDictionaryToJson(model.toDict());
}

}  // namespace game
