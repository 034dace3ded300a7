#include "game/online/menus/OnlineMessages.h"

#include <algorithm>

#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

/// Errors that the program notices itself. All others are shown as messages from the server.
constexpr std::string_view OwnErrors[] = {"CouldNotConnectKey", "LKey_CouldNotConnectKey", "LKey_Core_CouldNotConnect",
                                          "LKey_Online_ServerUnproven"};

std::string describe(const std::string& message) {
  if (message.empty()) return Translate("LKey_Core_UnkownError");
  const std::string known = LocalizationHelper_core::ServerErrorMessageToLocalizedMessage(message);
  const bool isKey = known == message && LanguageManager::KeyExists(message);
  const std::string text = isKey ? Translate(message) : known;
  if (std::ranges::find(OwnErrors, message) != std::end(OwnErrors)) return text;
  return JoinSentences(Translate("LKey_Message from server:"), text);
}

}  // namespace

void ShowOperationFailed(const std::string& message, std::function<void()> onClose) {
  PopUpWindowWithMessage::Instance().Show(describe(message), {}, {.Title = Translate("LKey_Core_OperationFailed")},
                                          std::move(onClose));
}

void CloseQuestion() {
  if (auto* question = PopUpWindow::GetFirstActivePopupInstance({&LoadingPopUpWindow_core::Instance()})) {
    question->Close();
  }
}

void AskToAbandon(const OnlineKind& kind, std::function<void(bool confirmed)> answer) {
  PopUpWindowWithMessage::Instance().Show(std::string(kind.ConfirmLeaveKey), std::move(answer),
                                          {.Title = std::string(kind.AbandonKey),
                                           .AlreadyLocalized = false,
                                           .ConfirmKey = std::string(kind.AbandonKey),
                                           .ConfrimButtonColor = NegativeConfrimButtonColor});
}

void AskBeforeLeavingRoom(const OnlineDesk& desk, std::function<void()> leave) {
  const auto room = desk.Rooms->CurrentRoom();
  if (!room || room->Options.TimeLimit != TimeLimitForMove::LiveGame) return leave();
  AskToAbandon(*desk.Kind, [leave = std::move(leave)](bool confirmed) {
    if (confirmed) leave();
  });
}

}  // namespace game
