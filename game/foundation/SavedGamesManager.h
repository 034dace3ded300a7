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

/// The saved games of this device: three slots for local games and a place for the online game. Whatever happens during
/// a save, what was saved before can be loaded.
class SavedGamesManager {
public:
  static constexpr int MaxSavedGamesCount = 3;
  static constexpr std::string_view FeedbackSaveFileName = "FEEDBACKSAVE.gam";
  /// Stands for the game that was downloaded with a player's report.
  static constexpr int FeedbackSaveSlotId = std::numeric_limits<int32_t>::max();

  /// Builds a game from what its toDict wrote; throws where there is none in it.
  using ModelFactory = std::function<std::unique_ptr<GameModelBase_core>(const JsonDictionary&)>;

  /// Reads the records, and makes those anew that an interrupted save or a damaged index has left wrong.
  SavedGamesManager(SaveDataHandler_core& store, ModelFactory modelFactory);
  ~SavedGamesManager();

  /// The manager of the running program, which sets it at its start. For the main thread.
  static SavedGamesManager& Instance();
  static void SetInstance(std::unique_ptr<SavedGamesManager> manager);

  /// Saves on another thread, which has the manager to itself until it is done: whoever asks for Instance() waits.
  static void SaveInBackground(std::function<void(SavedGamesManager&)> save);

  /// The slot of the open game, -1 while it has none.
  int CurrentOpenedGameId() const { return currentOpenedGameId; }
  /// Does nothing for a slot that does not exist.
  void SetCurrendOpenedId(int slotId);
  void ResetCurrentOpenedId() { currentOpenedGameId = -1; }

  // Records. What finds nothing answers -1 or null.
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

  // Saving. False says that the game is not safe on the disk; the log says why.
  /// A new game gets another free slot where another copy of the program has meanwhile begun one on the same.
  bool SaveLocalGameModelOnSlot(const GameModelBase_core& model, int slotId);
  /// Takes a text that was made earlier.
  bool SaveLocalGameModelOnSlot(std::string_view gameModelText, int slotId, const GameModelBase_core& model);
  /// On the free slot, or else on the one that was saved longest ago.
  bool SaveLocalGameModelOnFreeSlot(const GameModelBase_core& model);
  bool SaveMultiGameModel(const GameModelBase_core& model);
  bool SaveMultiGameModel(std::string_view gameModelText, const GameModelBase_core& model);

  /// Frees the slot. Its file stays until the slot is saved on again.
  bool DeleteLocalSavedGame(std::string_view fileName);
  bool DeleteLocalSavedGameAtSlot(int slotId);
  /// Frees the slot of a game that cannot be read. Another version, or a disk that works again, may still read its
  /// file, so that no later game takes its place.
  bool PutAsideLocalSavedGame(int slotId);

  // Loading. Null where there is no game that can be read.
  std::unique_ptr<GameModelBase_core> GetLocalSavedGameModel(int slotId);
  std::unique_ptr<GameModelBase_core> GetLastLocalOrMultiSavedGameModel() const;
  /// For reports.
  std::string GetLocalSavedGameModelStringFromFile(int slotId) const;

  // Games as text, also for the online service.
  std::unique_ptr<GameModelBase_core> GetGameModelFromString(std::string_view text) const;
  static std::string GetStringFromGameModel(const GameModelBase_core& model);

private:
  static std::unique_ptr<SavedGamesManager> instance;
  static std::future<void> backgroundSave;

  /// The games that one index file lists, each with its own file.
  struct Index {
    std::string_view FileName;
    std::vector<std::string> GameFileNames;
    std::vector<SavedGameData> Games{};
  };

  static bool isLocalSlot(int slotId) { return slotId >= 0 && slotId < MaxSavedGamesCount; }
  /// Nothing where there is no index that can be read.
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
