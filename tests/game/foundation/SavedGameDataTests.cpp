/*
 * Checks the records that describe saved games, as text and as objects. A collection of a full and
 * a default record is written, compared with the exact text, and read back; a shorter record then
 * shows which keys may be absent. Key order and spelling are part of the comparison, because
 * existing index files hold them.
 */
#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/foundation/SavedGameData.h"

using namespace game;

TEST(SavedGameData, IndexIsOneLineInItsOldForm) {
  SavedGameData record;
  record.GameModelJsonFileName = "SAVE_01.gam";
  // Exceeds 32 bits, so the dates must be written and read as 64-bit numbers.
  record.LastSavedDate = 1700000000123;
  record.LastOpenedDate = 1700000000000;
  record.SaveName = "Anna, {Bo}";
  record.PlayersData = {{PlayerType::Human, PlayerColor::Red}, {PlayerType::AIHard, PlayerColor::Purple}};
  record.SaveMap = MapName::Cyprvs;
  record.Round = 7;
  record.RulesDataContainer.emplace().SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);

  // The default record shows the values for nothing: -1 for dates, an empty player list, and no
  // newSingleGameData key without rules.
  const auto text = FromDictionaryToJson(SavedGameDataCollection({record, SavedGameData()}).toDict());
  EXPECT_EQ(
      text,
      R"({"classKey":"Dozez.Managers.SavedGameDataCollection","savedGamesDataKey":[)"
      R"({"classKey":"Dozez.Managers.SavedGameData","gameModelJson":"SAVE_01.gam","lastSavedDate":1700000000123,)"
      R"("lastOpenedDate":1700000000000,"saveName":"Anna Bo","playersData":[)"
      R"({"classKey":"Dozez.Managers.SimplePlayerData","playerType":[Human],"playerColor":[Red],"playerName":""},)"
      R"({"classKey":"Dozez.Managers.SimplePlayerData","playerType":[AIHard],"playerColor":[Purple],"playerName":""}],)"
      R"("map":[Cyprvs],"round":7,"isFinish":"False","newSingleGameData":1354405},)"
      R"({"classKey":"Dozez.Managers.SavedGameData","gameModelJson":"","lastSavedDate":-1,"lastOpenedDate":-1,)"
      R"("saveName":"","playersData":[],"map":[Invalid],"round":0,"isFinish":"False"}]})");

  const SavedGameDataCollection loaded(FromJsonToDictionary(text));
  // Writing removed the comma and braces from the name, so the loaded record equals the original
  // only after this change.
  record.SaveName = "Anna Bo";
  EXPECT_THAT(loaded.SavedGamesData, testing::ElementsAre(record, SavedGameData()));
}

TEST(SavedGameData, ReadsOldRecordsAndDropsImpossibleRules) {
  engine::LogCapture log;
  // The keys for players and map are missing, which must give an empty list and Invalid, although
  // initList alone would throw. The packed rules 28 are 7 << 2, which IsValid refuses, so the
  // record stays and its rules go.
  const SavedGameData old(FromJsonToDictionary(
      R"({"gameModelJson":"SAVE_00.gam","lastSavedDate":5,"lastOpenedDate":4,"saveName":"x","newSingleGameData":28})"));
  EXPECT_EQ(old.LastSavedDate, 5);
  EXPECT_TRUE(old.PlayersData.empty());
  EXPECT_EQ(old.SaveMap, MapName::Invalid);
  EXPECT_FALSE(old.RulesDataContainer);
  // The list of games itself is not optional, so a caller has to be ready for an exception from an
  // empty dictionary.
  EXPECT_THROW(SavedGameDataCollection{JsonDictionary()}, std::exception);
}
