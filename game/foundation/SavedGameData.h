#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/foundation/JsonDictionary.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/RulesDataContainer.h"

namespace game {

/// A seat of a saved game.
struct SimplePlayerData : NewPlayerData_core {
  SimplePlayerData() = default;
  SimplePlayerData(game::PlayerType playerType, game::PlayerColor playerColor)
      : NewPlayerData_core{"", playerType, playerColor} {}
  explicit SimplePlayerData(const JsonDictionary& dictionary);

  JsonDictionary toDict() const;
};

/// The summary of a saved game that lists show without loading the game. Times are in milliseconds since 1970, or -1.
struct SavedGameData {
  /// The name of the file with the game; empty for a free slot.
  std::string GameModelJsonFileName;
  int64_t LastSavedDate = -1;
  int64_t LastOpenedDate = -1;
  std::string SaveName;
  std::vector<SimplePlayerData> PlayersData;
  MapName SaveMap = MapName::Invalid;
  int32_t Round = 0;
  bool IsFinished = false;
  std::optional<game::RulesDataContainer> RulesDataContainer;

  SavedGameData() = default;
  explicit SavedGameData(const JsonDictionary& dictionary);

  bool IsEmpty() const { return GameModelJsonFileName.empty(); }
  JsonDictionary toDict() const;

  friend bool operator==(const SavedGameData&, const SavedGameData&) = default;
};

/// The contents of an index file: the summaries of all saved games, in the order of their slots.
struct SavedGameDataCollection {
  std::vector<SavedGameData> SavedGamesData;

  SavedGameDataCollection() = default;
  explicit SavedGameDataCollection(std::vector<SavedGameData> savedGamesData)
      : SavedGamesData(std::move(savedGamesData)) {}
  /// Reads the summaries from the record in an index file. Throws if the list of games is missing.
  explicit SavedGameDataCollection(const JsonDictionary& dictionary);

  JsonDictionary toDict() const;
};

}  // namespace game
