#pragma once

#include <filesystem>
#include <functional>
#include <future>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/SavedGameData.h"

namespace game {

class GameModelBase_core;
class SaveDataHandler_core;

/// The saved games of this device: three slots for local games, and one for the last online game. If saving fails or is
/// interrupted, the earlier saved game can still be loaded.
class SavedGamesManager {
public:
  static constexpr int MaxSavedGamesCount = 3;
  static constexpr std::string_view FeedbackSaveFileName = "FEEDBACKSAVE.gam";
  /// The slot id of a game that was downloaded from a player's report.
  static constexpr int FeedbackSaveSlotId = std::numeric_limits<int32_t>::max();

  /// Builds a game from the result of its toDict; throws if the record is no game.
  using ModelFactory = std::function<std::unique_ptr<GameModelBase_core>(const JsonDictionary&)>;

  /// Reads the index files, and repairs entries after an interrupted save or in a damaged index.
  SavedGamesManager(SaveDataHandler_core& store, ModelFactory modelFactory);
  ~SavedGamesManager();

  /// The manager of the program. Main thread only; the program sets it at its start.
  static SavedGamesManager& Instance();
  static void SetInstance(std::unique_ptr<SavedGamesManager> manager);

  /// Runs `save` on another thread. Until `save` has returned, Instance() waits.
  static void SaveInBackground(std::function<void(SavedGamesManager&)> save);

  /// The slot of the open game, or -1.
  int CurrentOpenedGameId() const { return currentOpenedGameId; }
  /// Sets the slot of the open game. Invalid slots are ignored.
  void SetCurrendOpenedId(int slotId);  // Misspelt: SetCurrentOpenedId.
  void ResetCurrentOpenedId() { currentOpenedGameId = -1; }

  // Queries. They return -1 or null if nothing is found.
  const std::vector<SavedGameData>& SavedLocalGamesData() const { return local.Games; }
  int GetFreeLocalSlotId() const;
  int GetOldestLocalSlotId() const;
  int GetLastLocalSavedGameSlotId() const;
  int GetIdOfLocalFile(std::string_view fileName) const;
  const SavedGameData* GetLastLocalSavedGameData() const;
  const SavedGameData* GetLastLocalOrMultiSavedGameData() const;
  bool IsAnyLocalGameSaved() const { return GetOldestLocalSlotId() != -1; }
  bool IsAnyLocalGameToContinue() const { return GetLastLocalSavedGameData() != nullptr; }
  bool IsAnyLocalGameFinished() const;
  static std::string GetLocalSavedGameFileName(int slotId);

  // Saving. Returns false if the game wasn't written; the reason is logged.
  /// Saves the game on the slot. If another copy of the program has begun a game on this slot meanwhile, a new game is
  /// saved on another free slot.
  bool SaveLocalGameModelOnSlot(const GameModelBase_core& model, int slotId);
  /// Saves a text that GetStringFromGameModel has returned for this game.
  bool SaveLocalGameModelOnSlot(std::string_view gameModelText, int slotId, const GameModelBase_core& model);
  /// Saves on the first free slot, or else on the one that was saved longest ago.
  bool SaveLocalGameModelOnFreeSlot(const GameModelBase_core& model);
  bool SaveMultiGameModel(const GameModelBase_core& model);
  bool SaveMultiGameModel(std::string_view gameModelText, const GameModelBase_core& model);

  /// Frees the slot of a saved game. The file of the game stays until another game is saved on that slot.
  bool DeleteLocalSavedGame(std::string_view fileName);
  bool DeleteLocalSavedGameAtSlot(int slotId);
  /// Frees the slot of a game that can't be read. Its file is renamed and kept, since another version of the program,
  /// or the disk later on, may still be able to read it.
  bool PutAsideLocalSavedGame(int slotId);

  // Loading. Returns null if there is no readable game.
  std::unique_ptr<GameModelBase_core> GetLocalSavedGameModel(int slotId);
  std::unique_ptr<GameModelBase_core> GetLastLocalOrMultiSavedGameModel() const;
  /// The text of a saved game, for reports.
  std::string GetLocalSavedGameModelStringFromFile(int slotId) const;

  // Conversion between games and texts, which the online service uses, too.
  std::unique_ptr<GameModelBase_core> GetGameModelFromString(std::string_view text) const;
  static std::string GetStringFromGameModel(const GameModelBase_core& model);

private:
  static std::unique_ptr<SavedGamesManager> instance;
  static std::future<void> backgroundSave;

  /// An index file with the summaries of its games. Each game has a file of its own.
  struct Index {
    std::string_view FileName;
    std::vector<std::string> GameFileNames;
    std::vector<SavedGameData> Games{};
  };

  static bool isLocalSlot(int slotId) { return slotId >= 0 && slotId < MaxSavedGamesCount; }
  /// Reads the summaries from an index file. Nullopt if the file is missing or can't be read.
  std::optional<std::vector<SavedGameData>> read(const Index& index) const;
  void load(Index& index);
  void refresh(Index& index);
  int findPlaceFor(int slotId) const;
  bool write(const Index& index);
  bool save(Index& index, size_t place, std::string_view text, const GameModelBase_core& model);
  std::unique_ptr<GameModelBase_core> loadModel(std::string_view fileName) const;
  std::filesystem::path markOfUnlistedGame(std::string_view fileName) const;

  SaveDataHandler_core& store;
  ModelFactory modelFactory;
  Index local;
  Index online;
  int currentOpenedGameId = -1;
};

}  // namespace game
