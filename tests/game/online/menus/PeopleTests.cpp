#include <gmock/gmock.h>

#include <thread>

#include "game/online/menus/people/ReportWindow_core.h"
#include "game/online/menus/people/UserDetailsPanel.h"
#include "game/online/menus/talk/ChatAndNotificationsController.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "tests/engine/network/EchoServer.h"
#include "tests/engine/network/FakeHttpClient.h"
#include "tests/game/online/menus/OnlineMenuTest.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr OnlineKind MakersTakeReports = [] {
  OnlineKind kind = FirstOnlineKind;
  kind.ServerTakesReports = false;
  return kind;
}();

struct PeopleTest : OnlineMenuTest {
  const Person titus{.Id = "54", .DisplayName = "<b>Titus"};
  UserDetailsPanel* details = nullptr;

  PeopleTest() {
    scene.Service<OnlineDesk>().Kind = &MakersTakeReports;
    details = &UserDetailsPanel::Instance();
    menu->SwitchToWindow(WindowToLoad::Lobby);
    wait();
  }

  void waitForAnswer() {
    for (int tries = 0; LoadingPopUpWindow_core::IsShown() && tries < 500; ++tries) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      scene.RunFrame(0.01);
    }
    wait();
  }
  ReportWindow_core& openReport(const std::string& server) {
    auto& report = ReportWindow_core::Instance();
    report.ReportsSender->ServerAddress = server;
    details->Show(titus);
    wait();
    clickOn(details->ReportButton->GetNode());
    return report;
  }
};

}  // namespace

TEST_F(PeopleTest, AReportArrivesWithAllItsFieldsAndALostConnectionTakesNoneOfThem) {
  const engine::LogCapture log;
  const engine::EchoServer server;
  auto& report = openReport("http://127.0.0.1:1");
  const auto& button = *report.ConfirmButton;
  report.UserMessageInputField->SetText("He sings & shouts");
  clickOn(report.Causes[1].Toggle->GetNode());
  clickOn(report.PersonalDataProcessingToggle->GetNode());
  EXPECT_FALSE(button.IsInteractable());
  clickOn(report.GoodFaithToggle->GetNode());
  clickOn(button.GetNode());
  waitForAnswer();
  EXPECT_NE(message(), "");
  PopUpWindow::GetFirstActivePopupInstance()->Close();
  wait();
  ASSERT_TRUE(report.IsVisbile());
  EXPECT_EQ(report.UserMessageInputField->Text(), "He sings & shouts");

  // The result of another message to the makers says nothing about this report.
  engine::FakeHttpClient slow;
  auto& sender = *report.ReportsSender;
  auto* const network = std::exchange(sender.Http, &slow);
  sender.SendReportToServer({});
  clickOn(button.GetNode());
  PopUpWindow::GetFirstActivePopupInstance()->Close();
  slow.Answer({200, "17", ""});
  wait();
  EXPECT_EQ(report.UserMessageInputField->Text(), "He sings & shouts");

  sender.Http = network;
  sender.ServerAddress = server.Url("");
  clickOn(button.GetNode());
  waitForAnswer();
  EXPECT_FALSE(report.IsVisbile());
  EXPECT_THAT(message(), HasSubstr("Thank you"));
  ASSERT_EQ(server.Heard().size(), 1U);
  const auto escape = engine::EscapeForUrl;
  const std::string sent = server.Heard().back() + "&";
  for (const std::string& field :
       {"desc=" + escape("He sings & shouts"), std::string("userID=A1"), "userEmail=" + escape("aurelia@example.com"),
        "networkMode=" + escape("Zgłoszenie gracza"),
        "additionalInfo=" + escape("HateSpeech | \nID Zgłoszonego gracza: 54\nNickname: <b>Titus"),
        std::string("feedbackType=5")}) {
    EXPECT_THAT(sent, HasSubstr(field + "&"));
  }
}

TEST_F(PeopleTest, ARefusedReportSaysWhyAndIsNoLongerThanTheServerTakes) {
  scene.Service<OnlineDesk>().Kind = &FirstOnlineKind;
  auto& report = openReport("");
  report.UserMessageInputField->BeginEdit();
  report.UserMessageInputField->OnText({std::string(2000, 'x')});
  report.UserMessageInputField->EndEdit();
  EXPECT_EQ(report.UserMessageInputField->Text().size(), 1000U);
  for (const auto& toggle : {report.Causes[0].Toggle, report.PersonalDataProcessingToggle, report.GoodFaithToggle}) {
    clickOn(toggle->GetNode());
  }
  server.Refusal = "Too many tries";
  clickOn(report.ConfirmButton->GetNode());
  EXPECT_THAT(message(), HasSubstr("Too many tries"));
}

TEST_F(PeopleTest, NobodyHearsABlockedUserUntilHeIsLetInAgain) {
  server.ChatLines[Chat::Global] = {{.Message = "Ave!", .SenderName = "Titus", .SenderId = titus.Id}};
  const auto lines = [this] {
    auto& window = *find<ChatAndNotificationsController>().ChatAndNotificationsWindow;
    window.SwitchToState(ChatAndNotificationsWindowState::GLOBAL_CHAT);
    wait();
    const auto count = window.Tabs[1].Page->Find<NotificationMessegesListView>()->Bars.Size();
    window.SwitchToState(ChatAndNotificationsWindowState::HIDDEN);
    wait();
    return count;
  };
  const auto press = [this](const engine::Ref<engine::Button>& button) {
    if (!details->IsVisbile()) details->Show(titus);
    wait();
    clickOn(button->GetNode());
  };
  EXPECT_EQ(lines(), 1U);
  press(details->BlockButton);
  EXPECT_EQ(message(), "Do you want to block <b>Titus? You will not see messages from this player any more.");
  PopUpWindow::GetFirstActivePopupInstance()->OnConfirmButtonClicked();
  wait();
  EXPECT_EQ(lines(), 0U);
  press(details->BlockButton);
  EXPECT_EQ(lines(), 1U);
}
