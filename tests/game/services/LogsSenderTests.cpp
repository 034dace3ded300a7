/*
 * Checks the forms that LogsSender_core and LogsSender post to the feedback server, and the status
 * each message ends with. A test adds a sender to the scene, sends a message, reads the form from
 * the fake client and then supplies an answer, which frees the sender for the next message. Saved
 * games come from shared managers that the fixture sets up on a temporary folder. The writer's
 * identity comes from the OnlineSender service of the scene.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/web/LogsSender.h"
#include "tests/engine/network/FakeHttpClient.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

struct LogsSenderTest : testing::Test {
  const engine::TemporaryFolder folder;
  engine::FakeHttpClient http;
  engine::Scene scene;
  std::vector<std::pair<SendLogStatus_core, std::string>> answers;
  const LogsSender_core::Answer note = [this](SendLogStatus_core status, const auto& message) {
    answers.emplace_back(status, message);
  };
  const engine::LogCapture log;

  LogsSenderTest() {
    // The save data handler comes first, because the games manager is built on it. The destructor
    // takes them down in the opposite order.
    SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
    SavedGamesManager::SetInstance(
        std::make_unique<SavedGamesManager>(SaveDataHandler_core::Instance(), FakeGameModel::Make));
  }
  ~LogsSenderTest() override {
    SavedGamesManager::SetInstance(nullptr);
    SaveDataHandler_core::SetInstance(nullptr);
  }

  // Every call makes a node of its own, so a second sender can work beside one that is busy. An
  // empty address stands for a build without a feedback server.
  template <typename Sender>
  Sender& add(std::string server = "https://example.org") {
    auto& sender = scene.AddRoot("sender").Add<Sender>();
    sender.Http = &http;
    sender.ServerAddress = std::move(server);
    return sender;
  }
  // The frame after the response lets the sender take it up, so callers can check the outcome or
  // send again right away.
  void answer(engine::HttpResponse response) {
    http.Answer(std::move(response));
    scene.RunFrame(0);
  }
  /// The first line of each field of the last report, without the fields about device and version.
  std::vector<std::string> lastForm() const {
    std::vector<std::string> fields;
    for (const auto& [name, text] : http.Requests.back().Form) {
      // The values of these fields depend on the machine and the build, so just their names are
      // kept, which still checks their presence and order.
      const bool isOwn = name == "platform" || name == "clientVersion" || name == "device" || name == "game";
      fields.push_back(name + (isOwn ? "" : "=" + text.substr(0, text.find('\n'))));
    }
    return fields;
  }
};

TEST_F(LogsSenderTest, SendsOneMessageAtATimeAndTellsHowEachEnded) {
  auto& sender = add<LogsSender_core>();
  const auto feedback = [&] { sender.SendLogToServer({.Message = "Salve", .Type = FeedbackType::Feedback}, note); };
  feedback();
  // While the first message waits for its answer, this one and the report are refused at once.
  // Their answers therefore come before the "17" of the first.
  feedback();
  sender.SendReportToServer({}, note);
  answer({200, "17", ""});
  feedback();
  answer({500, "", "the server answered 500"});
  // Without an address the message fails before any request is made, which leaves two requests for
  // five messages.
  add<LogsSender_core>("").SendLogToServer({.Message = "Salve", .Type = FeedbackType::Feedback}, note);
  using enum SendLogStatus_core;
  EXPECT_THAT(answers, ElementsAre(Pair(ANOTHER_ONGOING_CONNECTION, ""), Pair(ANOTHER_ONGOING_CONNECTION, ""),
                                   Pair(SUCCESS, "17"), Pair(FAILED, "the server answered 500"),
                                   Pair(FAILED, "no server is set up for feedback")));
  EXPECT_EQ(http.Requests.size(), 2U);
  EXPECT_EQ(http.Requests[0].Url, "https://example.org/feedback/ci/index.php/report/send");
}

TEST_F(LogsSenderTest, FillsInTheFormOfEachKindOfMessage) {
  auto& games = SavedGamesManager::Instance();
  games.SaveLocalGameModelOnSlot(FakeGameModel("saved", 3), 1);
  const auto text = SavedGamesManager::GetStringFromGameModel(FakeGameModel("saved", 3));
  // With no game marked as open, the check for -1 below shows that reading slot 1 for a report
  // doesn't open it.
  games.ResetCurrentOpenedId();

  auto& sender = add<LogsSender_core>();
  sender.SendLogToServer({.Message = "Salve", .Type = FeedbackType::BugReport, .UserEmail = "a@b"});
  EXPECT_THAT(lastForm(), ElementsAre("desc=Salve", "log=", "game", "title=[BugReport]", "platform", "clientVersion",
                                      "device", "networkMode=Local", "userID=", "userEmail=a@b",
                                      "roomID=", "consoleLogs=", "additionalInfo=", "feedbackType=2"));
  answer({200, "1", ""});
  sender.SendLogToServer({.Message = "Salve", .Type = FeedbackType::BugReport, .SlotId = 1});
  // With a slot, the saved game goes into "log" and the first line of the title is empty.
  EXPECT_THAT(lastForm(), testing::IsSupersetOf({"log=" + text, std::string("title=")}));
  EXPECT_EQ(games.CurrentOpenedGameId(), -1) << "the next game is not saved over the one that was sent";
  answer({200, "2", ""});

  sender.SendReportToServer({.UserEmail = "a@b",
                             .UserId = "me",
                             .ReportedPlayerNickname = "Nero",
                             .ReportedPlayerId = "54",
                             .AbusiveBehaviour = static_cast<AbusiveBehaviour>(12),
                             .UserMessage = "He sings"});
  EXPECT_THAT(lastForm(),
              ElementsAre("desc=He sings", "log=-", "game", "title=-", "platform", "clientVersion", "device",
                          "networkMode=Zgłoszenie gracza", "userID=me", "userEmail=a@b", "roomID=-", "consoleLogs=-",
                          "additionalInfo=HateSpeech | OffensiveLanguage | ", "feedbackType=5"));
  // Field 12, counted from 0, is "additionalInfo". lastForm() cuts it after its first line, so the
  // lines about the reported player are checked here.
  EXPECT_THAT(http.Requests.back().Form[12].second, HasSubstr("\nID Zgłoszonego gracza: 54\nNickname: Nero"));

  // LogsSender leaves out "consoleLogs" and "additionalInfo". It finds the save by itself, as no
  // slot is named.
  add<LogsSender>().SendLogToServer({.Message = "error", .Type = FeedbackType::AutoLog, .SendsLastSave = true});
  EXPECT_THAT(lastForm(),
              ElementsAre("desc=error", "log=" + text, "game", "title=", "platform", "clientVersion", "device",
                          "networkMode=Local", "userID=", "userEmail=", "roomID=", "feedbackType=6"));
}

TEST_F(LogsSenderTest, TellsWhoWritesAndWhereTheAddressIsFrom) {
  // The last part of the identity tells where the address comes from. It is added when the writer
  // left the address empty, while a typed one is sent unchanged.
  scene.Service<OnlineSender>().Identity = [] { return SenderIdentity{"me", "me@b", "Ostia", " (account)"}; };
  auto& sender = add<LogsSender_core>();
  for (const auto& [written, sent] : {std::pair("", "me@b (account)"), std::pair("a@b", "a@b")}) {
    sender.SendLogToServer({.Message = "Salve", .Type = FeedbackType::Feedback, .UserEmail = written});
    EXPECT_THAT(lastForm(), testing::IsSupersetOf({std::string("userID=me"), "userEmail=" + std::string(sent),
                                                   std::string("roomID=Ostia")}));
    answer({200, "1", ""});
  }
}
