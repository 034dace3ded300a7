#include <gmock/gmock.h>

#include <thread>

#include "engine/storage/Log.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/RoomTesterState_core.h"

using namespace game;
using testing::ElementsAre;

namespace {

struct DebugLogger : testing::Test {
  ~DebugLogger() override { DebugLogger_core::SetSettings({}); }

  std::vector<std::string> Printed() const {
    std::vector<std::string> texts;
    for (const auto& line : capture.Lines()) texts.push_back(line.Text);
    return texts;
  }

  engine::LogCapture capture;
};

}  // namespace

TEST_F(DebugLogger, PrintsByTypeWithPrefixAndColour) {
  DebugLogger_core::Log("plain", DebugLogType::Sound);
  DebugLogger_core::SetSettings({.ShouldUseLogTypeMask = true, .ShouldLogType = true, .ShouldColorLogs = true});
  DebugLogger_core::Log("board", DebugLogType::View);
  DebugLogger_core::Log("song", DebugLogType::Sound);
  DebugLogger_core::Log("mine", DebugLogType::View, TestingDeveloper::Developer1);
  DebugLogger_core::Log("both", static_cast<DebugLogType>(4 | 8));
  EXPECT_THAT(Printed(), ElementsAre("plain", "<color=red>[VIEW] board</color>", "[VIEW, CONTROLLER] both"));
}

TEST_F(DebugLogger, KeepsTheNewestThirtyLinesOfEachDeveloper) {
  const auto developer = TestingDeveloper::Developer18;
  DebugLogger_core::SetSettings({.DebugModeOn = false, .SavingLogsMode = SaveLogsMode_core::WITH_LIMIT});
  DebugLogger_core::Log("mine", DebugLogType::AI, developer);
  for (int i = 1; i <= 31; ++i) DebugLogger_core::Log(std::to_string(i));
  const auto all = DebugLogger_core::GetLogs(TestingDeveloper::NoTests);
  EXPECT_EQ(all.size(), 30U);
  EXPECT_EQ(all.front(), "2");
  EXPECT_THAT(DebugLogger_core::GetLogs(developer), ElementsAre("mine"));
  EXPECT_TRUE(Printed().empty());
}

TEST_F(DebugLogger, ErrorsReachTheRoomTesterAndTheReportFromAnyThread) {
  std::atomic<int> reported = 0;
  DebugLogger_core::SetErrorReport([&](std::string_view) {
    ++reported;
    DebugLogger_core::LogError("");
  });
  RoomTesterState_core::CreateInstanceIfNeeded();
  auto& tester = *RoomTesterState_core::Instance();
  DebugLogger_core::LogError("before");
  tester.SetAutomaticTestMode(true);

  std::thread worker([] { DebugLogger_core::LogError("a"); });
  worker.join();
  DebugLogger_core::LogError("b");
  EXPECT_EQ(tester.GetAllMessagesAsSingleString(), "a\nb\n");
  EXPECT_EQ(reported, 3);

  tester.Reset();
  EXPECT_EQ(tester.GetAllMessagesAsSingleString(), "");
  EXPECT_FALSE(RoomTesterState_core::IsAutomaticTestModeOn());
  DebugLogger_core::SetErrorReport({});
}
