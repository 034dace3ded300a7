/*
 * Lets the user write a message of a chosen kind and sends it through LogsSender. Confirming leads
 * to send directly, or by way of a question if the email is blank. The routine sendSoon then shows
 * a loading pop-up and passes on the fields, and OnLogSendOperationEnd closes the pop-up and
 * reports the result.
 */
#include "game/shell/menu/FeedbackWindow.h"

#include <fmt/format.h>

#include <optional>
#include <sstream>
#include <utility>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/StringValider.h"
#include "game/services/texts/FillText.h"
#include "game/services/web/LogsSender_core.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

// The order is that of the drop-down's options, and chosenKind uses the selected position as an
// index into this array.
constexpr FeedbackType Kinds[] = {FeedbackType::Feedback, FeedbackType::BugReport, FeedbackType::FeatureRequest,
                                  FeedbackType::AccountDelete};
/// Seconds for which the loading pop-up is shown before the message is sent, so that the user notices the pop-up.
constexpr double SendDelay = 0.5;

/// The number of the sent message, which is the server's answer. Nullopt if the answer isn't a number.
std::optional<int32_t> numberOf(const std::string& text) {
  std::istringstream stream(text);
  int32_t number = 0;
  // The whole text has to be one number, with blanks allowed around it. "12" and "12 " give 12,
  // while "12a", an empty text and a number too large for 32 bits give nullopt.
  const bool isNumber = stream >> number && (stream >> std::ws).eof();
  return isNumber ? std::optional(number) : std::nullopt;
}

}  // namespace

void FeedbackWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  SendLastSavedGame->SetOnQuietly(true);
  // The window may come without this switch. In that case includesDiagnosticData uses the stored
  // preference.
  if (!IncludeDiagnosticData) return;
  IncludeDiagnosticData->SetOnQuietly(true);
  Listen(DiagnosticDataMoreInfoButton->Clicked, &PopUpWindowWithMessage::ShowDiagnosticDataInfoPopUp);
}

void FeedbackWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  std::vector<engine::DropDown::Option> options;
  for (const auto kind : Kinds) {
    options.push_back({Translate(fmt::format("LKey_Core_FeedbackType_{}", NameOf(kind)))});
  }
  Kind->SetOptions(std::move(options));
  const std::string own = LogsSender->Identity().UserEmail;
  // Keeps the address filled in last time, to tell it from one that the user typed.
  const std::string ownBefore = std::exchange(lastOwnEmail, own);
  // After a change of account from a@x to b@x, a field that still holds a@x becomes b@x. An
  // address typed by the user, such as c@x, stays.
  if (StringValider::IsBlank(Email->Text()) || Email->Text() == ownBefore) Email->SetText(own);
}

FeedbackType FeedbackWindow::chosenKind() const {
  // Relies on the selected value being a valid position in Kinds, for which OnEnabled adds one
  // option each.
  return Kinds[Kind->Value()];
}

void FeedbackWindow::OnConfirmButtonClicked() {
  // If a pop-up is open, the user has confirmed the pop-up, and not this window.
  if (auto* popUp = PopUpWindow::GetFirstActivePopupInstance()) return popUp->Close();
  if (!StringValider::IsBlank(Email->Text())) return send();

  auto& message = PopUpWindowWithMessage::Instance();
  const auto title = Translate("LKey_Core_Email");
  // Deleting an account requires an address, so this message has no answer handler and nothing is
  // sent. For the other kinds the user may confirm and send without one.
  if (chosenKind() == FeedbackType::AccountDelete) {
    message.Show(Translate("LKey_Core_Feedback_DeleteAccountEmailRequired"), {}, {.Title = title});
  } else {
    const auto answer = engine::BoundTo(*this, [this](bool confirmed) {
      if (confirmed) send();
    });
    message.Show(Translate("LKey_Core_Feedback_NoEmailConfirmation"), answer,
                 {.Title = title, .ConfirmKey = "Core_Feedback_SendAnyway", .SwitchButtons = true});
  }
}

/// Sends the message, even if the user closes the window at once.
void FeedbackWindow::send() {
  StartLastingRoutine(sendSoon());
}

engine::Routine FeedbackWindow::sendSoon() {
  LoadingPopUpWindow_core::Instance().Show();
  co_await engine::Seconds(SendDelay);
  // The fields are read after the delay, so the message carries what they contain at this moment.
  LogsSender->SendLogToServer({.Message = Description->Text(),
                               .Type = chosenKind(),
                               .SendsLastSave = SendLastSavedGame->IsOn(),
                               .UserEmail = Email->Text(),
                               .IncludesDiagnosticData = includesDiagnosticData()},
                              engine::BoundTo(*this, [this](SendLogStatus_core status, const std::string& message) {
                                OnLogSendOperationEnd(status, message);
                              }));
}

bool FeedbackWindow::includesDiagnosticData() const {
  return IncludeDiagnosticData ? IncludeDiagnosticData->IsOn() : GlobalPrefs_core::Instance().SendDiagnosticData.Get();
}

void FeedbackWindow::OnLogSendOperationEnd(SendLogStatus_core status, const std::string& message) {
  LoadingPopUpWindow_core::Instance().Close();
  // A success whose answer isn't a number is treated as a failure, because there is no message
  // number to show.
  const auto number = status == SendLogStatus_core::SUCCESS ? numberOf(message) : std::nullopt;
  if (number) {
    // Emptied only after a success. After a failure the text remains, and the user can send it
    // again. If the connection wasn't allowed, neither the log nor the pop-up below follows.
    Description->SetText("");
    PopUpWindowWithMessage::Instance().Show(Translate("LKey_Core_FeedbackReceivedMsgTxt", {std::to_string(*number)}),
                                            {}, {.Title = Translate("LKey_Core_FeedbackReceived")});
  } else if (status != SendLogStatus_core::CONNECTION_NOT_ALLOWED) {
    DebugLogger_core::LogError(fmt::format("Send Feedback error. Server Response Message: {}", message));
    PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp();
  }
}

}  // namespace game
