#include "game/online/menus/people/ReportWindow_core.h"

#include "game/online/menus/OnlineMessages.h"
#include "game/services/texts/FillText.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void ReportWindow_core::OnCreated() {
  PopUpWindow::OnCreated();
  const auto listen = [this](engine::Toggle& toggle) {
    Listen(toggle.Changed, [this](bool) { refreshReportButton(); });
  };
  for (const Cause& cause : Causes) listen(*cause.Toggle);
  listen(*PersonalDataProcessingToggle);
  listen(*GoodFaithToggle);
}

void ReportWindow_core::OnEnabled() {
  PopUpWindow::OnEnabled();
  ListenWhileEnabled(desk().People->OnReported,
                     [this](const std::string& userId, bool success, const std::string& message) {
                       if (userId == reportedPlayerId) OnReportSendOperationEnd(success, message);
                     });
}

void ReportWindow_core::OpenWindow(const std::string& nickname, const std::string& id) {
  showWhenFree([this, nickname, id] {
    reportedPlayerNickname = nickname;
    reportedPlayerId = id;
    clearInputs();
    const auto name = "<color=#D72A2E>" + WithoutTags(nickname) + "</color>";
    TitleLabel->SetText(Translate("LKey_Core_YouWillReportAPlayer", {name}));
    showWindow();
  });
}

void ReportWindow_core::clearInputs() {
  for (const Cause& cause : Causes) cause.Toggle->SetOnQuietly(false);
  PersonalDataProcessingToggle->SetOnQuietly(false);
  GoodFaithToggle->SetOnQuietly(false);
  UserMessageInputField->SetText("");
  refreshReportButton();
}

void ReportWindow_core::SelectDefaultSelectable() {
  Causes.front().Toggle->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::DOWN);
}

AbusiveBehaviour ReportWindow_core::chosenCauses() const {
  int32_t bits = 0;
  for (const auto& [behaviour, toggle] : Causes) {
    if (toggle->IsOn()) bits |= static_cast<int32_t>(behaviour);
  }
  return static_cast<AbusiveBehaviour>(bits);
}

bool ReportWindow_core::isComplete() const {
  return PersonalDataProcessingToggle->IsOn() && GoodFaithToggle->IsOn() &&
         chosenCauses() != AbusiveBehaviour::Invalid && !reportedPlayerId.empty() && !reportedPlayerNickname.empty();
}

void ReportWindow_core::refreshReportButton() {
  ConfirmButton->SetInteractable(isComplete());
}

void ReportWindow_core::OnConfirmButtonClicked() {
  if (!isComplete()) return;
  LoadingPopUpWindow_core::Instance().Show();
  if (desk().Kind->ServerTakesReports) {
    const bool isSent = desk().People->Report({reportedPlayerId, chosenCauses(), UserMessageInputField->Text()});
    if (!isSent) OnReportSendOperationEnd(false);
    return;
  }
  const OwnAccount reporter = desk().Account->Own();
  ReportsSender->SendReportToServer({.UserEmail = reporter.Email,
                                     .UserId = reporter.Id,
                                     .ReportedPlayerNickname = reportedPlayerNickname,
                                     .ReportedPlayerId = reportedPlayerId,
                                     .AbusiveBehaviour = chosenCauses(),
                                     .UserMessage = UserMessageInputField->Text()},
                                    engine::BoundTo(*this, [this](SendLogStatus_core status, const std::string&) {
                                      OnReportSendOperationEnd(status == SendLogStatus_core::SUCCESS);
                                    }));
}

void ReportWindow_core::OnReportSendOperationEnd(bool success, const std::string& refusal) {
  LoadingPopUpWindow_core::Instance().Close();
  if (!refusal.empty()) return ShowOperationFailed(refusal);
  if (!success) return PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp();
  Close();
  PopUpWindowWithMessage::Instance().Show(Translate("LKey_Core_ThankYouForYourReport") +
                                          Translate("LKey_Core_ReportReceived"));
}

}  // namespace game
