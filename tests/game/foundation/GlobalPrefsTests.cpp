#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGameData.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

/// Tests that start with the settings of a fresh installation.
class Settings : public testing::Test {
protected:
  Settings() { Restart(); }
  ~Settings() override { SaveDataHandler_core::SetInstance(nullptr); }

  void Restart() {
    SaveDataHandler_core::SetInstance(nullptr);
    SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
  }
  SaveDataHandler_core& Store() { return SaveDataHandler_core::Instance(); }
  std::string StoredText() {
    Store().SavePlayerPrefs();
    return engine::Disk().Read(folder / "settings.json").value();
  }

  const engine::TemporaryFolder folder;
  GlobalPrefs_core prefs;
  GlobalPrefsExtensions extensions;
};

}  // namespace

TEST_F(Settings, StandUnderTheirKeysInTheirForms) {
  prefs.BoardAnimationsEnabled.Set(false);
  prefs.LastLocalizationDownloadTime.Set(1'766'051'910'123);
  extensions.MapBackgroundViewType.Set(MapBackgroundType::Strategic);
  EXPECT_EQ(Store().GetInt("BoardAnimationsEnabledPrefsKey", 7), 0);
  EXPECT_EQ(Store().GetString("LastNewsDate", ""), "1766051910123");
  EXPECT_EQ(Store().GetInt("mapBackgroundViewTypeKey", 0), 2);

  Restart();
  EXPECT_FALSE(prefs.BoardAnimationsEnabled.Get());
  EXPECT_EQ(prefs.LastLocalizationDownloadTime.Get(), 1'766'051'910'123);
  EXPECT_TRUE(extensions.IsStrategicMapOn());
}

TEST_F(Settings, DamagedValuesCountAsNotSet) {
  const engine::LogCapture log;
  Store().SetString("LastNewsDate", "2017-09-04T14:03:51");
  Store().SetString("LastRulesData", "x");
  Store().SetString("A_01_DATE", "99999999999999999999");
  Store().SetInt("mapBackgroundViewTypeKey", 9);
  Store().SetInt("languageNumber", 99);
  EXPECT_EQ(prefs.LastLocalizationDownloadTime.Get(), 0);
  EXPECT_EQ(extensions.LastRulesData.Get(), 1354405);
  EXPECT_EQ(GlobalPrefs_core::GetAchievementUnlockTime("A_01"), -1);
  EXPECT_EQ(extensions.MapBackgroundViewType.Get(), MapBackgroundType::Normal);
  EXPECT_EQ(prefs.Language(), Language::English);
  EXPECT_FALSE(prefs.IsAnyLanguageSet());
}

TEST_F(Settings, TellThoseWhoFollowThem) {
  std::vector<float> volumes;
  int changes = 0;
  auto follower = prefs.MusicVolume.OnChanged.Subscribe([&](float volume) { volumes.push_back(volume); });
  const auto changeFollower = prefs.ColorblindModeOn.OnChanged.Subscribe([&](bool) { ++changes; });
  prefs.MusicVolume.Set(0.5F);
  prefs.MusicVolume.Set(0.25F);
  prefs.ColorblindModeOn.Set(false);
  prefs.ColorblindModeOn.Set(true);
  follower = {};
  prefs.MusicVolume.Set(1);
  EXPECT_THAT(volumes, ElementsAre(0.5F, 0.25F));
  EXPECT_EQ(changes, 1);
}

TEST_F(Settings, LanguageIsOneThatTheProgramHas) {
  EXPECT_FALSE(prefs.IsAnyLanguageSet());
  EXPECT_EQ(prefs.Language(), Language::English);
  prefs.SetLanguage(Language::NoLanguage);
  EXPECT_FALSE(prefs.IsAnyLanguageSet());
  prefs.SetLanguage(Language::Korean);
  EXPECT_THAT(engine::Disk().Read(folder / "settings.json").value_or(""), HasSubstr("languageNumber"));
  EXPECT_EQ(prefs.Language(), Language::Korean);

  prefs.IsLanguageSupported = [](Language language) { return language == Language::Polish; };
  prefs.SetLanguage(Language::French);
  EXPECT_FALSE(prefs.IsAnyLanguageSet());
  prefs.SetLanguage(Language::Polish);
  EXPECT_EQ(prefs.Language(), Language::Polish);
}

TEST_F(Settings, CredentialsAreReadableOnlyHere) {
  const AppleUserInfo apple{"id", "anna@example.com", "Anna", "token", "", AppleUserDetectionStatus::Unsupported};
  prefs.UsernameForAutologin.Set("sixteen letters!");
  prefs.PasswordForAutologin.Set("Żółć");
  prefs.AppleUserInfo.Set(apple);
  const auto stored = StoredText();
  for (const auto* word : {"userMulti", "sixteen", "Żółć", "anna@", "token", "appleEmail"}) {
    EXPECT_THAT(stored, Not(HasSubstr(word)));
  }
  const auto secrets = folder / "installation.secrets";
  EXPECT_EQ(std::filesystem::status(secrets).permissions(), std::filesystem::perms{0600});

  Restart();
  EXPECT_EQ(prefs.UsernameForAutologin.Get(), "sixteen letters!");
  EXPECT_EQ(prefs.PasswordForAutologin.Get(), "Żółć");
  EXPECT_EQ(prefs.AppleUserInfo.Get(), apple);
  prefs.UsernameForAutologin.Set("sixteen letters!");
  EXPECT_EQ(StoredText(), stored);

  const engine::LogCapture log;
  engine::Disk().Write(secrets, "damaged");
  Restart();
  EXPECT_EQ(prefs.PasswordForAutologin.Get(), "");
  EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("installation.secrets")));
}

TEST_F(Settings, AchievementsCannotBeWrittenByHand) {
  const auto before = GlobalConsts_core::NowTimeInMilliseconds();
  EXPECT_EQ(GlobalPrefs_core::GetAchievementUnlockTime("A_05"), -1);
  GlobalPrefs_core::UnlockAchievement("A_05");
  Restart();
  EXPECT_TRUE(GlobalPrefs_core::IsAchievementUnlocked("A_05"));
  EXPECT_GE(GlobalPrefs_core::GetAchievementUnlockTime("A_05"), before);

  const auto hash = Store().GetString("A_05", "");
  EXPECT_THAT(hash, testing::MatchesRegex("[0-9a-f]{32}"));
  for (const auto& text : {std::string(), std::string("1"), hash}) {
    Store().SetString("A_06", text);
    EXPECT_FALSE(GlobalPrefs_core::IsAchievementUnlocked("A_06")) << text;
  }
}

TEST_F(Settings, CountersCarryTheirCheck) {
  Store().SetInt("wins", -4);
  GlobalPrefs_core::increaseAchievementCounterByValue(3, "wins");
  GlobalPrefs_core::increaseAchievementCounterByValue(3, "wins");
  EXPECT_EQ(GlobalPrefs_core::getValueOfAchievementCounter("wins"), 6);
  EXPECT_TRUE(GlobalPrefs_core::VerifyHash("wins6", Store().GetString("winsCheck", "")));
}

TEST_F(Settings, LastGameIsSetUpAgain) {
  const SimplePlayerData anna(PlayerType::Human, PlayerColor::Red);
  const SimplePlayerData rival(PlayerType::AIHard, PlayerColor::Blue);
  const auto seats = [&] { return extensions.GetPlayersPreferredData<SimplePlayerData>(); };
  EXPECT_THAT(seats(), IsEmpty());
  extensions.SetPlayersPreferredData(std::vector{anna, rival, rival, rival});
  extensions.SetPlayersPreferredData(std::vector{rival, anna});
  EXPECT_THAT(seats(), ElementsAre(rival, anna));

  const engine::LogCapture log;
  for (const auto* damaged : {"{\"playerType\":[Human],a}", "{\"playerType\":[Emperor]}"}) {
    Store().SetString("preferredPlayersDataKey1", damaged);
    EXPECT_THAT(seats(), IsEmpty());
  }

  EXPECT_EQ(extensions.GetPrefferedSingleGameData(), RulesDataContainer());
  RulesDataContainer rules;
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  extensions.SetPrefferedSingleGameData(rules);
  EXPECT_EQ(extensions.GetPrefferedSingleGameData(), rules);
  WriteSetting("preferredSingleGameDataKey", int64_t{-1});
  EXPECT_EQ(extensions.GetPrefferedSingleGameData(), RulesDataContainer()) << "there are no such variants";
}

TEST_F(Settings, HintsBelongToMapsWithSpecialRules) {
  GlobalPrefsExtensions::SetSkipMapHintNextTime(MapName::Creta, true);
  GlobalPrefsExtensions::SetSkipMapHintNextTime(MapName::Italy, true);
  EXPECT_TRUE(GlobalPrefsExtensions::SkipThisMapHintNextTime(MapName::Creta));
  EXPECT_FALSE(GlobalPrefsExtensions::SkipThisMapHintNextTime(MapName::Italy));
  EXPECT_FALSE(GlobalPrefsExtensions::SkipThisMapHintNextTime(MapName::Gallia));
}
