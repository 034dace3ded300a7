/*
 * Turns the summaries of saved games into records and back. A collection holds games and a game
 * holds players, and each level converts its own fields and leaves the nested lists to initList
 * and AddList. The constructors read the keys that toDict writes, so a key must be changed in both
 * places, and files that are already stored still have the old one.
 */
#include "game/foundation/SavedGameData.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/JsonValues.h"

namespace game {

namespace {

// The full names of the classes are part of the files.
constexpr std::string_view PlayerClass = "Dozez.Managers.SimplePlayerData";
constexpr std::string_view GameClass = "Dozez.Managers.SavedGameData";
constexpr std::string_view CollectionClass = "Dozez.Managers.SavedGameDataCollection";

// Returns nullopt both for a missing number and for an impossible one. The number has to be
// unpacked before IsValid can check it: if its two lowest bits are both set, for example, the last
// variant becomes 3, above its greatest value 2.
std::optional<RulesDataContainer> readRules(const JsonDictionary& dictionary) {
  constexpr std::string_view key = "newSingleGameData";
  if (!dictionary.Contains(key)) return std::nullopt;
  RulesDataContainer rules;
  rules.SetupFromHashedValue(initObject<int64_t>(dictionary, key));
  if (rules.IsValid()) return rules;
  DebugLogger_core::LogWarning(
      fmt::format("A saved game names rule variants that do not exist: {}", dictionary.At(key)));
  return std::nullopt;
}

}  // namespace

SimplePlayerData::SimplePlayerData(const JsonDictionary& dictionary) {
  PlayerType = initObject<game::PlayerType>(dictionary, "playerType");
  PlayerColor = initObject<game::PlayerColor>(dictionary, "playerColor");
  // A record without a name is accepted, and PlayerName keeps its default.
  if (dictionary.Contains("playerName")) PlayerName = dictionary.At("playerName");
}

JsonDictionary SimplePlayerData::toDict() const {
  JsonDictionary dictionary;
  AddObject(dictionary, ClassKey, PlayerClass);
  AddObject(dictionary, "playerType", PlayerType);
  AddObject(dictionary, "playerColor", PlayerColor);
  // Cleans the name in the record only. The object keeps its own, so a name may read back changed.
  AddObject(dictionary, "playerName", RemoveIllegalCharactersFromString(PlayerName));
  return dictionary;
}

SavedGameData::SavedGameData(const JsonDictionary& dictionary)
    : GameModelJsonFileName(initObject<std::string>(dictionary, "gameModelJson")),
      LastSavedDate(initObject<int64_t>(dictionary, "lastSavedDate")),
      LastOpenedDate(initObject<int64_t>(dictionary, "lastOpenedDate")),
      SaveName(initObject<std::string>(dictionary, "saveName")),
      RulesDataContainer(readRules(dictionary)) {
  // Files of older versions lack the following fields.
  if (dictionary.Contains("playersData")) PlayersData = initList<SimplePlayerData>(dictionary, "playersData");
  // A field that is missing keeps its default from the struct: an invalid map, round 0, not
  // finished.
  if (dictionary.Contains("map")) SaveMap = initObject<MapName>(dictionary, "map");
  if (dictionary.Contains("round")) Round = initObject<int32_t>(dictionary, "round");
  if (dictionary.Contains("isFinish")) IsFinished = initObject<bool>(dictionary, "isFinish");
}

JsonDictionary SavedGameData::toDict() const {
  JsonDictionary dictionary;
  AddObject(dictionary, ClassKey, GameClass);
  AddObject(dictionary, "gameModelJson", GameModelJsonFileName);
  AddObject(dictionary, "lastSavedDate", LastSavedDate);
  AddObject(dictionary, "lastOpenedDate", LastOpenedDate);
  AddObject(dictionary, "saveName", RemoveIllegalCharactersFromString(SaveName));
  AddList(dictionary, "playersData", PlayersData);
  AddObject(dictionary, "map", SaveMap);
  AddObject(dictionary, "round", Round);
  AddObject(dictionary, "isFinish", IsFinished);
  // Unknown rules are left out rather than written as a number, and readRules turns the missing
  // key into nullopt again.
  if (RulesDataContainer) AddObject(dictionary, "newSingleGameData", RulesDataContainer->GetHashedValue());
  return dictionary;
}

SavedGameDataCollection::SavedGameDataCollection(const JsonDictionary& dictionary)
    : SavedGamesData(initList<SavedGameData>(dictionary, "savedGamesDataKey")) {}

JsonDictionary SavedGameDataCollection::toDict() const {
  JsonDictionary dictionary;
  AddObject(dictionary, ClassKey, CollectionClass);
  // Free slots have to stay in the list, because a game's position is its slot number.
  AddList(dictionary, "savedGamesDataKey", SavedGamesData);
  return dictionary;
}

}  // namespace game
