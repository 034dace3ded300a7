/*
 * Covers the way of a text from the table to the screen: reading the CSV, finding a key in a
 * language, filling in arguments and replacing the table with a newer one from the server. Other
 * tests guard the data itself, by comparing the keys in the source code with the table and the
 * translations with the English column. Column 0 is English and serves wherever a language or a
 * translation is lacking. LanguageManager is shared by all tests, so the fixture reloads it on
 * fresh settings.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "engine/scene/Scene.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/services/texts/LocalizationTable.h"
#include "game/services/texts/SystemLanguage.h"
#include "game/services/web/LocalizationDownloader.h"
#include "tests/engine/network/FakeHttpClient.h"

using namespace game;

namespace {

// An empty or unreadable file gives an empty string, because then nothing is inserted and just the
// local stream is marked as failed.
std::string readFile(const std::filesystem::path& path) {
  std::ostringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

/// Collects the text keys in a source file. Patterns and incomplete keys are left out.
void collectKeys(const std::string& source, std::set<std::string>& keys) {
  // The opening quote belongs to the pattern, so a key counts only where a string literal begins
  // with it. A key in the middle of a longer literal is passed over.
  for (size_t at = source.find("\"LKey_"); at != source.npos; at = source.find("\"LKey_", at + 1)) {
    const auto end = source.find('"', at + 1);
    const auto key = source.substr(at + 1, end - at - 1);
    if (key.find('{') == key.npos && !key.ends_with('_') && !key.ends_with(' ')) keys.insert(key);
  }
}

/// The placeholders and tags of a text, like {0} and <icon=ic_coin>. Translations must have the same ones, in any
/// order.
std::vector<std::string> placesAndTagsIn(std::string_view text) {
  std::vector<std::string> found;
  for (size_t at = text.find_first_of("{<"); at != text.npos; at = text.find_first_of("{<", at + 1)) {
    // "{0} of <b>" gives "{0}" and "<b>". Without a closing sign the search returns npos, npos + 1
    // wraps to 0 and the length becomes huge, so the rest of the text is taken and a broken tag
    // still shows up in the comparison.
    found.emplace_back(text.substr(at, text.find_first_of("}>", at) + 1 - at));
  }
  return found;
}

/// Tests with a fresh settings folder, in which no language was chosen yet.
class LocalizationTest : public testing::Test {
protected:
  // The settings member is built before this body runs, so the reload already sees the fresh
  // folder and drops what an earlier test has left.
  LocalizationTest() { LanguageManager::Reload(); }

  const FreshSettings settings;
};

}  // namespace

TEST(LocalizationTable, ReadsCellsAsSpreadsheetsWriteThem) {
  // The table has a byte order mark before the first header, both kinds of line ends, and a quoted
  // cell with a comma, doubled quotes and a line break inside. The Polish cell of LKey_A is empty
  // and therefore falls back to English, as does the unknown language "Latin".
  const LocalizationTable table(
      "\uFEFFKey,English,Polish\r\nLKey_LocalizationVersion,12\r\nLKey_A,\"one, "
      "\"\"two\"\"\nthree\",\r\nLKey_B,b,be\r\n");
  EXPECT_EQ(table.Version(), 12);
  EXPECT_EQ(table.LanguageCount(), 2);
  EXPECT_EQ(table.Find("LKey_A", 0), "one, \"two\"\nthree");
  EXPECT_EQ(table.Find("LKey_A", 1), "one, \"two\"\nthree") << "not translated";
  EXPECT_EQ(table.Find("LKey_B", table.IndexOf("Polish")), "be");
  EXPECT_EQ(table.Find("LKey_B", table.IndexOf("Latin")), "b");
  EXPECT_EQ(table.Find("LKey_C", 1), "LKey_C");
  // A login page sent in place of a table has version 0 and so can't pass for a newer one.
  EXPECT_EQ(LocalizationTable("<html>\n<body>Please log in</body>").Version(), 0);
}

TEST(FillText, LeavesWhatHasNoArgument) {
  EXPECT_EQ(FillText("{1} and {0}", {"a", "b"}), "b and a");
  // Inserted text isn't searched again, so the argument "{1}" stays as it is. So do a number
  // without an argument, a name, a lone brace and an unfinished placeholder.
  EXPECT_EQ(FillText("{0} {2} {x} { {0", {"{1}"}), "{1} {2} {x} { {0");
}

TEST_F(LocalizationTest, EveryKeyOfTheProgramHasAText) {
  std::set<std::string> keys;
  // The path is relative, so the tests must run from the folder that holds "game". The count below
  // guards against a scan that finds next to nothing and would then pass.
  for (const auto& entry : std::filesystem::recursive_directory_iterator("game")) {
    if (entry.is_regular_file()) collectKeys(readFile(entry.path()), keys);
  }
  EXPECT_GT(keys.size(), 10U);
  std::vector<std::string> missing;
  for (const auto& key : keys) {
    if (!LanguageManager::KeyExists(key) && key != LocalizationTable::VersionKey) missing.push_back(key);
  }
  EXPECT_THAT(missing, testing::IsEmpty());
}

TEST_F(LocalizationTest, EveryLanguageOnOfferIsWhole) {
  const auto csv = engine::ReadAsset("texts/Localization.csv").value();
  const LocalizationTable table(csv);
  for (const Language language : LanguageManager::GetSupportedLangugages()) {
    const auto name = LanguageManager::GetEnglishLanguageName(language);
    const int column = table.IndexOf(name);
    // IndexOf gives 0 for a name it doesn't know, so a 0 for anything but English means that the
    // language is on offer without a column.
    ASSERT_EQ(column == 0, language == Language::English) << name;
    for (const auto& key : table.Keys()) {
      const auto english = placesAndTagsIn(table.Find(key, 0));
      EXPECT_THAT(placesAndTagsIn(table.Find(key, column)), testing::UnorderedElementsAreArray(english))
          << name << ' ' << key;
      // Names may be the same in all languages, sentences may not.
      const bool isSentence = std::regex_search(std::string(table.Find(key, 0)), std::regex(" [a-z]"));
      // A space followed by a small letter marks a sentence: "Main menu" would count as one, "Main
      // Menu" would not.
      EXPECT_TRUE(column == 0 || !isSentence || table.Find(key, column) != table.Find(key, 0)) << name << ' ' << key;
    }
  }
  for (const auto& key : table.Keys()) {
    // The index is one past the last language. A proper row has no cell there and falls back to
    // English, while a stray comma gives the row one cell too many, which would turn up here.
    EXPECT_EQ(table.Find(key, table.LanguageCount()), table.Find(key, 0))
        << key << ": a comma stands outside of quotes";
  }
}

TEST_F(LocalizationTest, KeysMayLackTheirPrefixAndNameAPlatform) {
  // Endings come off in a fixed order, first every "_PC" and then "_Xbox". "Team_Xbox_PC"
  // therefore loses both, but in "Team_PC_Xbox" the "_PC" appears too late and stays.
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"", ""},
      {"Team", "LKey_Team"},
      {"LKey_Team", "LKey_Team"},
      {"Team_PC_PC", "LKey_Team"},
      {"Team_Xbox_PC", "LKey_Team"},
      {"Team_PC_Xbox", "LKey_Team_PC"},
  };
  for (const auto& [key, modified] : cases) EXPECT_EQ(LanguageManager::GetModifiedKey(key), modified) << key;
  EXPECT_EQ(Translate("Core_Cancel_Xbox"), "Cancel");
  EXPECT_EQ(Translate("no such key"), "LKey_no such key");
  EXPECT_FALSE(LanguageManager::KeyExists("no such key"));
}

TEST_F(LocalizationTest, ServersSpeakTheUsersLanguageWhereTheyCan) {
  const auto translate = LocalizationHelper_core::ServerErrorMessageToLocalizedMessage;
  EXPECT_EQ(translate("Invalid credentials."), Translate("Core_Invalid input parameters."));
  // Messages are matched to the letter, and an unknown one is shown just as the server sent it.
  EXPECT_EQ(translate("invalid credentials."), "invalid credentials.");
}

TEST_F(LocalizationTest, NewerTextsReplaceThoseOfTheProgram) {
  engine::FakeHttpClient http;
  engine::Scene scene;
  const engine::LogCapture log;
  int changes = 0;
  const auto subscription = LanguageManager::OnTextsChanged().Subscribe([&] { ++changes; });
  auto& lastTime = GlobalPrefs_core::Instance().LastLocalizationDownloadTime;
  const auto download = [&](std::string_view answer) {
    auto& node = scene.AddRoot("Downloader", [&](engine::Node& node) {
      // Two downloaders share one node to show that they don't both ask. The node is destroyed
      // after the answer, so the next call starts with new ones.
      for (int i = 0; i < 2; ++i) {
        auto& downloader = node.Add<LocalizationDownloader>();
        downloader.Http = &http;
        downloader.Address = "https://example.org/Localization.csv";
      }
    });
    scene.RunFrame(0);
    http.Answer({200, std::string(answer), ""});
    scene.RunFrame(0);
    node.DestroyNow();
  };

  download("<html>Please log in</html>");
  EXPECT_EQ(http.Requests.size(), 1U) << "one download serves both";
  EXPECT_EQ(Translate("Core_Cancel"), "Cancel");
  EXPECT_EQ(changes, 0);

  download("");
  EXPECT_EQ(http.Requests.size(), 1U) << "not within half an hour";

  // Setting the time back to 0 lifts the wait of half an hour, and a new client starts counting
  // requests from nothing.
  lastTime.Set(0);
  http = {};
  download("Key,English\nLKey_LocalizationVersion,1000000\nLKey_Core_Cancel,Never mind");
  EXPECT_EQ(Translate("Core_Cancel"), "Never mind");
  EXPECT_EQ(changes, 1);

  lastTime.Set(0);
  http = {};
  // The table downloaded before doesn't survive either: the program's own "Cancel" is back, not
  // "Never mind".
  download("Key,English\nLKey_LocalizationVersion,-1\nLKey_Core_Cancel,Old");
  EXPECT_EQ(Translate("Core_Cancel"), "Cancel") << "an older table never wins";
}

TEST(SystemLanguage, IsTheFirstThatTheProgramHas) {
  // Each case gives LANG, LANGUAGE and the result. The region is ignored for German but decides
  // between the two Chinese scripts. In "hu:pl:de" Hungarian isn't on offer, so the next wish,
  // Polish, is taken.
  const std::tuple<const char*, const char*, Language> cases[] = {
      {"de_AT.UTF-8", "", Language::German},
      {"zh_TW.UTF-8", "", Language::ChineseTraditional},
      {"zh_CN", "", Language::ChineseSimplified},
      {"hu_HU.UTF-8", "hu:pl:de", Language::Polish},
      {"C", "", Language::English},
  };
  for (const auto& [language, wishes, expected] : cases) {
    setenv("LANG", language, 1);
    setenv("LANGUAGE", wishes, 1);
    EXPECT_EQ(SystemLanguage(), expected) << language;
  }
  unsetenv("LANG");
  unsetenv("LANGUAGE");
}
