/*
 * Pins down the JSON dialect of saved games: a dictionary becomes one line in the order of adding,
 * and that line is read back into typed values. Seat plays the part of a record type, with toDict
 * for the way out and the constructor from a dictionary for the way back. EveningGame and
 * eveningGame() hold one record as text and as calls, and the writing and reading tests share
 * them. The later tests give the reader damaged, very long and random text, which must yield few
 * or no values and not end in an exception.
 */
#include <gmock/gmock.h>

#include <random>

#include "engine/storage/Log.h"
#include "game/foundation/Enums.h"
#include "game/foundation/JsonValues.h"

using namespace game;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct Seat {
  std::string Name;
  PlayerColor Color = PlayerColor::Invalid;

  Seat() = default;
  Seat(std::string name, PlayerColor color) : Name(std::move(name)), Color(color) {}
  // initObject and initList build a Seat through this constructor, so its keys must match those in
  // toDict.
  explicit Seat(const JsonDictionary& dictionary)
      : Name(initObject<std::string>(dictionary, "playerName")),
        Color(initObject<PlayerColor>(dictionary, "playerColor")) {}
  JsonDictionary toDict() const {
    JsonDictionary dictionary;
    AddObject(dictionary, "playerName", Name);
    AddObject(dictionary, "playerColor", Color);
    return dictionary;
  }
  friend bool operator==(const Seat&, const Seat&) = default;
};

// Unlike standard JSON, enum names stand in brackets, booleans are quoted words with a capital,
// and byte text stands raw between two markers under its key plus _BA. The quote, comma and brace
// between the markers must not end the value.
const std::string EveningGame =
    R"({"saveName":"Evening game","level":3,"isFinish":"False","map":[Italy],"scores":[4,7],"names":["Anna","Bo"],)"
    R"("player":{"playerName":"Anna","playerColor":[Red]},"world_BA":bytearrstartQU,"{JDbytearraystop})";

JsonDictionary eveningGame() {
  JsonDictionary dictionary;
  // The inner quotes are dropped on writing, so the text holds Evening game.
  AddObject(dictionary, "saveName", "Evening \"game\"");
  AddObject(dictionary, "level", 3);
  // The key is taken, so the first value stays and level remains 3. AddList throws in the same
  // case.
  AddObject(dictionary, "level", 4);
  AddObject(dictionary, "isFinish", false);
  AddObject(dictionary, "map", MapName::Italy);
  // An empty optional adds no key at all, which is why roomId is absent from the text.
  AddObject(dictionary, "roomId", std::optional<std::string>());
  AddList(dictionary, "scores", std::vector{4, 7});
  AddList(dictionary, "names", std::vector<std::string>{"Anna", "Bo"});
  AddObject(dictionary, "player", Seat("Anna", PlayerColor::Red));
  AddByteArrayFormatedString(dictionary, "world", "QU,\"{JD");
  return dictionary;
}

}  // namespace

TEST(Json, WritesARecordAsOneLineInTheOrderOfAdding) {
  const engine::LogCapture log;
  EXPECT_EQ(FromDictionaryToJson(eveningGame()), EveningGame);
  EXPECT_EQ(FromDictionaryToJson({}), "{}");
}

TEST(Json, ReadsBackWhatItWrote) {
  const auto read = FromJsonToDictionary(EveningGame);
  // Sorted keys would put isFinish first, so this shows that reading keeps the order of the text.
  EXPECT_EQ(read.begin()->first, "saveName");
  EXPECT_EQ(initObject<std::string>(read, "saveName"), "Evening game");
  EXPECT_EQ(initObject<int64_t>(read, "level"), 3);
  EXPECT_FALSE(initObject<bool>(read, "isFinish"));
  EXPECT_EQ(initObject<MapName>(read, "map"), MapName::Italy);
  EXPECT_THAT(initList<int>(read, "scores"), ElementsAre(4, 7));
  EXPECT_THAT(initList<std::string>(read, "names"), ElementsAre("Anna", "Bo"));
  EXPECT_EQ(initObject<Seat>(read, "player"), Seat("Anna", PlayerColor::Red));
  EXPECT_EQ(read.At("world"), "QU,\"{JD");
  EXPECT_FALSE(read.Contains("roomId"));
}

TEST(Json, ListsHoldRecordsAndLists) {
  JsonDictionary dictionary;
  const std::vector<Seat> seats = {{"Anna", PlayerColor::Red}, {"", PlayerColor::Blue}};
  // The empty inner list must keep its place, or the lists after it would move up by one.
  const std::vector<std::vector<bool>> lists = {{true, false}, {}, {true}};
  AddList(dictionary, "seats", seats);
  AddList(dictionary, "lists", lists);
  EXPECT_EQ(dictionary.At("lists"), "[[True,False],[],[True]]");

  const auto read = FromJsonToDictionary(FromDictionaryToJson(dictionary));
  EXPECT_EQ(initList<Seat>(read, "seats"), seats);
  EXPECT_EQ(initList<std::vector<bool>>(read, "lists"), lists);
  EXPECT_THROW(AddList(dictionary, "lists", lists), std::invalid_argument);
}

TEST(Json, MissingValuesHaveADefaultAndMissingListsHaveNone) {
  const engine::LogCapture log;
  EXPECT_EQ(initObject<std::string>({}, "saveName"), "");
  EXPECT_EQ(log.Lines().size(), 1);
  // A missing object is logged and replaced by a default, but a missing list throws, so a caller
  // with an optional list has to check for the key first.
  EXPECT_THROW(initList<int>({}, "scores"), std::out_of_range);
}

TEST(Json, ValuesThatAreNoneAreRefused) {
  EXPECT_EQ(fromString2Object<int>(" -12 "), -12);
  EXPECT_EQ(fromString2Object<PlayerColor>("Red"), PlayerColor::Red);
  // The brackets are optional, and a number is accepted even if no enumerator has that value, as
  // with 3.
  EXPECT_EQ(fromString2Object<PlayerType>("[3]"), static_cast<PlayerType>(3));
  // Unlike numbers and enums, a bool refuses nothing here: the lower-case word simply reads as
  // false.
  EXPECT_FALSE(fromString2Object<bool>("true"));
  // The last text is one more than the greatest 32-bit int, so it must be refused and not wrap to
  // a negative number.
  for (const auto* text : {"", "-", "12a", "+-1", "2147483648"}) {
    EXPECT_THROW(fromString2Object<int>(text), std::invalid_argument) << text;
  }
  EXPECT_THROW(fromString2Object<PlayerColor>("[red]"), std::invalid_argument);
}

TEST(Json, DamagedRecordsReadEmpty) {
  const engine::LogCapture log;
  // A comma inside a name splits the value, a key comes twice, and a_BA meets a once its suffix is
  // removed. One such fault empties the whole record.
  for (const auto* json :
       {R"({"saveName":"Anna, Bo"})", R"({"a":1,"a":2})", R"({"a":1,"a_BA":bytearrstartQbytearraystop})"}) {
    EXPECT_TRUE(FromJsonToDictionary(json).empty()) << json;
  }
  EXPECT_EQ(log.Errors().size(), 3);
}

TEST(Json, CleaningMakesRecordsWithBracketsInNamesReadable) {
  // Cleaning takes the comma and bracket out of the name but leaves the separators of the record
  // and the byte text as they are.
  const std::string damaged = R"({"saveName":"Anna, [Bo","level":3,"world_BA":bytearrstartQUJDbytearraystop})";
  EXPECT_THAT(FromJsonToDictionary(GetRemoveSpecialCharactersFromJSON(damaged)),
              ElementsAre(Pair("saveName", "Anna Bo"), Pair("level", "3"), Pair("world", "QUJD")));
  EXPECT_EQ(RemoveIllegalCharactersFromString("A,B: [x]{}"), "AB x");
}

TEST(Json, SpacesOutsideQuotesAreNoPartOfARecord) {
  // An escaped quote does not end the quoted part, so the spaces around it in the second key stay.
  EXPECT_EQ(GetShortJSON("{ \"a b\" :\n\t[ 1, 2 ], \"c \\\" d\" : 3 }"), R"({"a b":[1,2],"c \" d":3})");

  JsonDictionary dictionary;
  // Written as it is, the backslash would escape the closing quote. Quoted and bare text would
  // then change places, and GetShortJSON would take the space out of Evening game.
  AddObject(dictionary, "playerName", "Bo\\");
  AddObject(dictionary, "saveName", "Evening game");
  EXPECT_EQ(FromJsonToDictionary(GetShortJSON(FromDictionaryToJson(dictionary))).At("saveName"), "Evening game");
}

TEST(Json, HostileTextsHoldNothingOrOneValue) {
  const engine::LogCapture log;
  // At half a million characters, a reader that recursed for each bracket could run out of stack,
  // and one that searched the whole rest for each piece would hardly finish.
  const auto repeated = [](std::string_view piece) {
    std::string text;
    while (text.size() < 500'000) text += piece;
    return text;
  };
  for (const auto* piece : {"[", "\"", "\\\"", ",", "\"a_BA\":bytearrstart", "_BA\":bytearrstart", "a", "{\"a\":"}) {
    const auto text = repeated(piece);
    EXPECT_LE(FromJsonToDictionary(GetRemoveSpecialCharactersFromJSON(GetShortJSON(text))).size(), 1) << piece;
    EXPECT_LE(FromJsonToDictionary(text).size(), 1) << piece;
  }

  // The fixed seed gives the same texts in each run, so a failure can be repeated.
  std::mt19937 random(7);
  for (int i = 0; i < 5'000; ++i) {
    auto text = EveningGame;
    // The literal holds ten characters, among them a zero byte and a byte that is not valid UTF-8,
    // so the indices 0 to 9 reach them all.
    for (int j = 0; j < 3; ++j) text[random() % text.size()] = "\",:[]{}a\0\xff"[random() % 10];
    text.resize(random() % (text.size() + 1));
    const auto line = GetShortJSON(text);
    // Shortening a line that is already short must change nothing, even if its quotes are
    // unbalanced.
    EXPECT_EQ(GetShortJSON(line), line);
    // The result does not matter here; an exception or a crash would fail the test.
    FromJsonToDictionary(line);
  }
}
