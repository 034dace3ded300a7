/*
 * Exercises the store for settings and files on real temporary folders. Most tests write through
 * one store and look through a second one or through engine::Disk, so that they see what reached
 * the disk and not what is in memory. Settings live in settings.json and are written by
 * SavePlayerPrefs, in the background or when the store dies; records go through the stored form of
 * StoredText or are read from bare JSON. Damage must lead to a default or an empty result and a
 * log entry that names the file.
 */
#include <gmock/gmock.h>

#include <map>
#include <random>

#include "engine/storage/Log.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/StoredText.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace game;
using engine::FailingDisk;
using engine::LogCapture;
using testing::Contains;
using testing::HasSubstr;

namespace {

// A minimal record for saving and loading. Its constructor throws if the list is missing, so
// loading also has to cope with a record that cannot be built.
struct Names {
  std::vector<std::string> List;

  explicit Names(std::vector<std::string> list) : List(std::move(list)) {}
  explicit Names(const JsonDictionary& dictionary) : List(initList<std::string>(dictionary, "names")) {}
  JsonDictionary toDict() const {
    JsonDictionary dictionary;
    AddList(dictionary, "names", List);
    return dictionary;
  }
};

}  // namespace

TEST(SaveDataHandler, SettingsOutliveTheRun) {
  const engine::TemporaryFolder folder;
  {
    // SavePlayerPrefs is not called here, so the destructor at the end of the block has to write
    // the settings.
    SaveDataHandler_core store(folder.Path());
    EXPECT_EQ(store.GetInt("Music", 7), 7);
    store.SetInt("Music", -3);
    store.SetFloat("Scale", 0.7F);
    // A whole number is the case in which a float could be mistaken for an int in the file.
    store.SetFloat("Whole", 1.0F);
    store.SetString("Name", "Żółć \"\\\n");
    store.SetInt("Gone", 1);
    store.DeleteKey("Gone");
  }
  SaveDataHandler_core store(folder.Path());
  EXPECT_EQ(store.GetInt("Music", 7), -3);
  EXPECT_EQ(store.GetFloat("Scale", 0), 0.7F);
  EXPECT_EQ(store.GetFloat("Whole", 0), 1.0F);
  EXPECT_EQ(store.GetString("Name", ""), "Żółć \"\\\n");
  EXPECT_FALSE(store.HasKey("Gone"));
  store.DeleteAll();
  EXPECT_FALSE(store.HasKey("Music"));
}

TEST(SaveDataHandler, SettingsReachTheDiskWithoutBeingAsked) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core store(folder.Path());
  store.SetInt("Music", 1);
  std::optional<std::string> settings;
  // Waits at most 1000 times 50 ms, about 50 seconds, and stops once the file exists. The file
  // must therefore appear complete, or the check below could see half of it.
  for (int i = 0; i < 1000 && !settings; ++i) {
    usleep(50'000);
    settings = engine::Disk().Read(folder / "settings.json");
  }
  EXPECT_THAT(settings.value_or(""), HasSubstr("Music"));
}

TEST(SaveDataHandler, DamagedSettingsArePutAside) {
  // In turn: an empty file, a cut object, a list in place of an object, one brace too many, and
  // bytes that are not UTF-8.
  for (const auto* text : {"", "{\"Music\": 1", "[1]", "{\"Music\": 1}}", "\xff\xfe"}) {
    const engine::TemporaryFolder folder;
    const auto file = folder / "settings.json";
    engine::Disk().Write(file, text);
    const LogCapture log;
    SaveDataHandler_core store(folder.Path());
    EXPECT_EQ(store.GetInt("Music", 7), 7);
    EXPECT_THAT(log.Errors(), Contains(HasSubstr("settings.json")));
    // The old bytes survive unchanged under another name, so the next save of the settings cannot
    // destroy them.
    EXPECT_EQ(engine::Disk().Read(folder / "settings.json.damaged"), text);
  }
}

TEST(SaveDataHandler, TwoProgramsKeepEachOthersSettings) {
  const engine::TemporaryFolder folder;
  {
    SaveDataHandler_core first(folder.Path());
    SaveDataHandler_core second(folder.Path());
    first.SetInt("Music", 1);
    first.SetInt("Sound", 1);
    EXPECT_TRUE(first.SavePlayerPrefs());
    // The second store has not set Music or Sound, so its save must merge its own change into the
    // file and not replace the file with what it knows.
    second.SetInt("Scale", 2);
    EXPECT_TRUE(second.SavePlayerPrefs());
    // The stores die in reverse order, so the first one writes last. It must remove Sound and
    // still leave Scale, which the second one added.
    first.DeleteKey("Sound");
  }
  const SaveDataHandler_core store(folder.Path());
  EXPECT_EQ(store.GetInt("Music", 7), 1);
  EXPECT_EQ(store.GetInt("Scale", 7), 2);
  EXPECT_FALSE(store.HasKey("Sound"));
}

TEST(SaveDataHandler, IsInTheHomeFolderWithoutAnotherOne) {
  const engine::TemporaryFolder home;
  // Holds copies, because setenv may invalidate the pointers that getenv returned.
  std::map<const char*, std::string> before;
  for (const char* name : {"XDG_DATA_HOME", "HOME"}) {
    if (const char* value = std::getenv(name)) before[name] = value;
  }
  // A relative path does not count as a data folder, so the store falls back to the one below
  // HOME.
  setenv("XDG_DATA_HOME", "relative", 1);
  setenv("HOME", home.Path().c_str(), 1);
  // Drops the current instance, so that the next call of Instance reads the changed environment.
  SaveDataHandler_core::SetInstance(nullptr);
  EXPECT_EQ(SaveDataHandler_core::Instance().GetPathForFile("settings.json"),
            home.Path() / ".local/share/tolvarine/settings.json");
  // The instance points into the temporary folder and must not serve later tests.
  SaveDataHandler_core::SetInstance(nullptr);
  // Both are removed first, because a variable that was not set before must be absent again and
  // not empty.
  for (const char* name : {"XDG_DATA_HOME", "HOME"}) unsetenv(name);
  for (const auto& [name, value] : before) setenv(name, value.c_str(), 1);
}

TEST(SaveDataHandler, FullDiskIsReportedAndTriedAgain) {
  const engine::TemporaryFolder folder;
  const LogCapture log;
  {
    SaveDataHandler_core store(folder.Path(), std::make_unique<FailingDisk>(FailingDisk::Fault::Refused, 0));
    store.SetInt("Music", 1);
    EXPECT_FALSE(store.SavePlayerPrefs());
    EXPECT_THAT(log.Errors(), Contains(HasSubstr("settings.json")));
    // Taking the report clears it, so a caller hears of the failure once.
    EXPECT_TRUE(store.TakeUnsavedReport());
    EXPECT_FALSE(store.TakeUnsavedReport());
  }
  // The refused value stayed pending, and the destructor wrote it on a second attempt.
  EXPECT_EQ(SaveDataHandler_core(folder.Path()).GetInt("Music", 7), 1);
}

TEST(StoredText, HasTheFormOfSavedGames) {
  // The length is given because the text holds zero bytes, at which a plain C string would end.
  EXPECT_EQ(WriteStoredText("{}"), std::string("\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0\6\1\0\0\0\2{}\x0b", 26));
  // The length takes one more byte at each power of 128: 127 needs one, 128 and 200 two, 16384
  // three and 3000000 four.
  for (const size_t size : {0, 127, 128, 200, 16'384, 3'000'000}) {
    const std::string text(size, 'x');
    EXPECT_EQ(ReadStoredText(WriteStoredText(text)), text);
  }
  // Seven bits go into each byte, the lowest first, and the high bit says that more follow: 200 is
  // 72 + 1 * 128, so 72 + 128 = 0xc8 and then 1.
  EXPECT_EQ(WriteStoredText(std::string(200, 'x')).substr(22, 2), "\xc8\x01");
}

TEST(SaveDataHandler, RecordsComeBackFromStoredAndBareFiles) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core store(folder.Path());
  const auto file = store.GetPathForFile("names.meta");
  EXPECT_FALSE(store.LoadSerializableObjectFromFile<Names>(file));

  const std::vector<std::string> names = {"Anna", "Bo"};
  store.SaveSerializableObjectToFile(Names(names), file);
  EXPECT_TRUE(IsStoredText(*engine::Disk().Read(file)));
  EXPECT_EQ(store.LoadSerializableObjectFromFile<Names>(file)->List, names);

  // The second text starts with a byte order mark and has a bracket and a comma inside a name.
  // Loading must skip the mark and clean the name back to Bo.
  for (const auto* text : {"{ \"names\": [\"Anna\", \"Bo\"] }", "\xef\xbb\xbf{\"names\":[\"Anna\",\"B],o\"]}"}) {
    const LogCapture log;
    store.SaveStringToFile(text, file);
    EXPECT_EQ(store.LoadSerializableObjectFromFile<Names>(file)->List, names) << text;
  }
}

TEST(SaveDataHandler, DamagedFilesAreRefusedByName) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core store(folder.Path());
  const auto file = store.GetPathForFile("names.meta");
  const auto whole = WriteStoredText(R"({"names":["Anna","Bo"],"world_BA":bytearrstartQUJDbytearraystop})");
  std::mt19937 random(5);
  for (int i = 0; i < 300; ++i) {
    auto bytes = whole;
    // Changes none, one or two bytes. Every second pass also cuts the end off, at times down to
    // nothing.
    for (auto changes = random() % 3; changes > 0; --changes)
      bytes[random() % bytes.size()] = static_cast<char>(random());
    if (i % 2) bytes.resize(random() % bytes.size());
    engine::Disk().Write(file, bytes);
    const LogCapture log;
    // A changed byte may leave the record readable, so success is allowed. What counts is that a
    // failure names the file; an empty file is excepted.
    if (!store.LoadSerializableObjectFromFile<Names>(file) && !bytes.empty()) {
      EXPECT_THAT(log.Errors(), Contains(HasSubstr("names.meta"))) << i;
    }
  }
}

TEST(SaveDataHandler, DownloadsReplaceNoFileOfTheProgram) {
  const engine::TemporaryFolder folder;
  const SaveDataHandler_core store(folder.Path());
  // The last part of the address becomes the name, and the separate folder keeps it away from the
  // real settings.json.
  EXPECT_EQ(store.GetPathForDownload("https://example.com/a/settings.json"), folder / "downloads/settings.json");
  // An empty name or one made of dots would denote a folder and not a file.
  for (const auto* url : {"", "https://example.com/", "https://example.com/.", "a/.."}) {
    EXPECT_EQ(store.GetPathForDownload(url), std::nullopt) << url;
  }
}
