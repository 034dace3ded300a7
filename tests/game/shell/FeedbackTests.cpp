#include <gmock/gmock.h>

#include "game/services/web/LogsSender_core.h"
#include "game/shell/menu/FeedbackWindow.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "tests/engine/network/FakeHttpClient.h"
#include "tests/game/shell/MenuTest.h"

using namespace game;
using testing::HasSubstr;

namespace {

struct FeedbackTest : MenuTest {
  engine::FakeHttpClient http;
  FeedbackWindow* window = nullptr;

  FeedbackTest() {
    menu->GetNode().AddChild("Form", [](engine::Node& node) {
      engine::Rectangle::Of(node).Stretch();
      AddFeedbackWindow(node, {.DiagnosticData = true});
    });
    window = menu->GetNode().FindChild("Form/Feedback")->Find<FeedbackWindow>();
    window->LogsSender->Http = &http;
    window->LogsSender->ServerAddress = "https://example.org";
  }

  std::string send(engine::HttpResponse response) {
    http.Answer(std::move(response));
    confirm(*window);
    auto& popUp = PopUpWindowWithMessage::Instance();
    popUp.Close();
    wait();
    return popUp.MessageLabel->Text();
  }
  std::string sent(std::string_view field) const {
    for (const auto& [name, text] : http.Requests.back().Form) {
      if (name == field) return text;
    }
    return "nothing";
  }
};

}  // namespace

TEST_F(FeedbackTest, OnlyAMessageThatHasArrivedIsCleared) {
  const engine::LogCapture log;
  scene.Service<OnlineSender>().Identity = [] { return SenderIdentity{.UserEmail = "me@example.org"}; };
  menu->SwitchFromDefaultScreenToWindow(window);
  wait();
  EXPECT_EQ(window->Email->Text(), "me@example.org");
  window->Description->SetText("Salve");
  window->IncludeDiagnosticData->SetOn(false);
  for (const engine::HttpResponse& failure :
       {engine::HttpResponse{0, "", "no connection"}, engine::HttpResponse{200, "<html>17</html>", ""}}) {
    send(failure);
    EXPECT_EQ(window->Description->Text(), "Salve");
  }
  window->LogsSender->SendLogToServer({.Message = "of somebody else"});
  http.Answer({200, "16", ""});
  wait();
  EXPECT_EQ(window->Description->Text(), "Salve");

  EXPECT_THAT(send({200, " 17\n", ""}), HasSubstr("17."));
  EXPECT_EQ(window->Description->Text(), "");
  EXPECT_EQ(sent("desc"), "Salve");
  EXPECT_EQ(sent("additionalInfo"), "");
}

TEST_F(FeedbackTest, NobodyWritesInTheNameOfTheUserBeforeHim) {
  std::string own = "livia@example.org";
  scene.Service<OnlineSender>().Identity = [&own] { return SenderIdentity{.UserEmail = own}; };
  menu->SwitchFromDefaultScreenToWindow(window);
  wait();
  const std::string typed = "marcus@example.org";
  for (const auto& [next, shown] : {std::pair<std::string, std::string>{"", ""}, {"gaius@example.org", typed}}) {
    own = next;
    window->GetNode().SetActive(false);
    window->GetNode().SetActive(true);
    EXPECT_EQ(window->Email->Text(), shown);
    window->Email->SetText(typed);
  }
}

TEST_F(FeedbackTest, AMessageIsAlsoSentIfTheWindowClosesAtOnce) {
  menu->SwitchFromDefaultScreenToWindow(window);
  wait();
  window->Description->SetText("Salve");
  window->Email->SetText("me@example.org");
  confirm(*window);
  window->GetNode().SetActive(false);
  wait();
  ASSERT_EQ(http.Requests.size(), 1U);
  http.Answer({200, "17", ""});
  wait();
  EXPECT_THAT(PopUpWindowWithMessage::Instance().MessageLabel->Text(), HasSubstr("17."));
}
