/*
 * Checks what the shared AnalyticsHelper_core passes on to a provider, and what it gathers for
 * players who write to support. Listener stands in as the provider and records events and
 * properties in the order they arrive. The fixture registers it and agrees to usage data before
 * each test, then unregisters it afterwards. Errors reach the helper through the log, so several
 * tests only log something and then look at the listener.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/storage/Log.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/NewGameData_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::Pair;

namespace {

class Listener : public AnalyticsProvider {
public:
  std::vector<std::pair<std::string, AnalyticsParameters>> Events;
  std::vector<std::pair<std::string, std::string>> Properties;

  void LogEvent(std::string_view name, const AnalyticsParameters& parameters) override {
    Events.emplace_back(name, parameters);
  }
  void SetAnalyticsProperty(std::string_view name, std::string_view value) override {
    Properties.emplace_back(name, value);
  }
};

class Analytics : public testing::Test {
protected:
  Analytics() {
    // The members are ready before this body runs, so the preference is written to the fresh
    // settings and the listener already exists when the helper gets its address.
    helper.SetProvider(&listener);
    GlobalPrefs_core::Instance().SendAnalyticsData.Set(true);
  }
  // The helper isn't owned by the fixture and keeps a pointer to the listener, so it must let go
  // before that member is destroyed.
  ~Analytics() override { helper.SetProvider(nullptr); }

  const FreshSettings settings;
  const engine::LogCapture log;
  Listener listener;
  AnalyticsHelper_core& helper = AnalyticsHelper_core::Instance();
};

}  // namespace

TEST_F(Analytics, TellsOnlyWhatTheUserHasAgreedTo) {
  auto& prefs = GlobalPrefs_core::Instance();
  for (const bool usage : {false, true}) {
    // Assigning an empty listener clears the records but keeps the address that the helper holds.
    listener = {};
    prefs.SendAnalyticsData.Set(usage);
    // The two consents are set against each other, so exactly one of the two events may arrive in
    // each round: the app start with usage data, the error with diagnostic data. Properties go
    // with usage data.
    prefs.SendDiagnosticData.Set(!usage);
    helper.LogAppOpen();
    helper.UpdateProperties();
    engine::LogError("the roof is leaking");
    ASSERT_EQ(listener.Events.size(), 1);
    EXPECT_EQ(listener.Events.front().first, usage ? "EventAppOpen" : "GameplayErrorMessage");
    EXPECT_EQ(listener.Properties.empty(), !usage);
  }
  EXPECT_THAT(helper.GetLogsForFeedback(), HasSubstr("the roof is leaking")) << "players may still send it themselves";
}

TEST_F(Analytics, CountsTheSeatsOfANewGameAndKeepsItsFirstDescription) {
  NewGameData_core game;
  game.PlayersData = {{"Livia", PlayerType::Human, PlayerColor::Red}, {"Titus", PlayerType::AIHard, PlayerColor::Blue}};
  // The caller's "Players_Count" of 9 clashes with the count taken from the two players. The
  // counted 2 stays and the clash is logged as an error, while "Map" has no rival and is added.
  helper.LogStartGame(game, {{"Map", std::string("Creta")}, {"Players_Count", 9}});
  const auto start = std::ranges::find(listener.Events, "Start_Game", [](const auto& event) { return event.first; });
  ASSERT_NE(start, listener.Events.end());
  EXPECT_THAT(start->second,
              testing::IsSupersetOf({Pair("Players_Count", AnalyticsValue(2)), Pair("Humans_Count", AnalyticsValue(1)),
                                     Pair("AIHard_Count", AnalyticsValue(1)), Pair("Map", AnalyticsValue("Creta"))}));
  EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("Players_Count")));
}

TEST_F(Analytics, NamesAreLegal) {
  // The space and the letter behind it leave a single underscore at the end.
  EXPECT_EQ(AnalyticsHelper_core::GetLegalAnalyticsName("Enter_", "Main Menu-Settings \u0142"),
            "Enter_Main_Menu_Settings_");
}

TEST_F(Analytics, EveryErrorIsToldOnceFromWhicheverThread) {
  // Joining at once makes sure that this error is told before the next one, as the expected order
  // requires.
  std::thread([] { DebugLogger_core::LogError("first line\nsecond line"); }).join();
  auto silent = DebugLogger_core::Settings();
  // Switching debug mode off must not keep an error from the provider. The settings are shared by
  // the whole program, so the earlier ones are put back before anything is checked.
  silent.DebugModeOn = false;
  const auto before = DebugLogger_core::Settings();
  DebugLogger_core::SetSettings(silent);
  DebugLogger_core::LogError("quietly");
  DebugLogger_core::SetSettings(before);
  const auto error = [](std::string first, std::string whole) {
    // "ErrorShort" is the text up to the first line break, "ErrorType" the whole of it.
    return Pair("GameplayErrorMessage",
                AnalyticsParameters{{"ErrorShort", std::move(first)}, {"ErrorType", std::move(whole)}});
  };
  EXPECT_THAT(listener.Events,
              ElementsAre(error("first line", "first line\nsecond line"), error("quietly", "quietly")));
}

TEST_F(Analytics, ReportsHoldTheNewestLinesAndKeys) {
  for (int i = 1; i <= 41; ++i) engine::LogDebug("line {}!", i);
  const auto lines = helper.GetLogsForFeedback();
  EXPECT_THAT(lines, Not(HasSubstr("line 1!")));
  // The newest line comes first in the report.
  EXPECT_LT(lines.find("line 41!"), lines.find("line 2!"));

  helper.SetCrashlyticsKeys({{"Map Name", "Creta"}});
  // The model brings a "Map Name" of its own, so Italy must replace the Creta set just before.
  helper.SetStartOrLoadGameKeys(FakeGameModel("game", 1));
  GlobalPrefs_core::Instance().SkipOppnentsAnimations.Set(true);
  EXPECT_THAT(helper.GetInfoForFeedback(), AllOf(HasSubstr("Map Name: Italy\nOnline_Game: Local\nPlayers_Count: 2\n"),
                                                 HasSubstr("Skip Opponents Animations: True\n")));
}

TEST(AnalyticsAtTheEnd, SettingsThatCannotBeSavedAreToldWithoutACrash) {
  // Runs in a child process, because it ends in std::exit. Static objects are destroyed during
  // that exit, and a save that fails so late must still end with code 0 and a message on the error
  // output. No folder can be made below /proc, so saving is bound to fail.
  const auto end = [] {
    SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>("/proc/none"));
    AnalyticsHelper_core::Instance();
    GlobalPrefs_core::Instance().SkipTooltips.Set(true);
    std::exit(0);
  };
  // This style starts the test program anew for the child instead of going on from a fork, which
  // suits a program that may already have threads.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(end(), testing::ExitedWithCode(0), "settings are not saved");
}
