#include "game/online/menus/OnlineMessages.h"

#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void ShowOperationFailed(const std::string& message, std::function<void()> onClose) {
  const std::string known = LocalizationHelper_core::ServerErrorMessageToLocalizedMessage(message);
  const std::string text = known != message || message.empty() ? known
                           : LanguageManager::KeyExists(message)
                               ? LanguageManager::GetLocalized(message)
                               : LanguageManager::GetLocalized("LKey_Message from server:") + " " + message;
  PopUpWindowWithMessage::Instance().Show(
      text, {}, {.Title = LanguageManager::GetLocalized("LKey_Core_OperationFailed")}, std::move(onClose));
}

/// Asks the user whether he wants to give up his seat. The question mentions an AI player only if a game is running,
/// because only then an AI player takes the seat.
void AskToAbandon(const RoomEntry& room, const OnlineKind& kind, std::function<void(bool confirmed)> answer) {
  const bool isPlaying = room.IsGameStarted && !room.GameIsEnded;
  PopUpWindowWithMessage::Instance().Show(
      std::string(isPlaying ? kind.ConfirmLeaveKey : "LKey_Online_ConfirmLeaveRoom"), std::move(answer),
      {.AlreadyLocalized = false,
       .ConfirmKey = std::string(isPlaying ? kind.AbandonKey : "LKey_Online_LeaveRoom"),
       .ConfrimButtonColor = NegativeConfrimButtonColor});
}

}  // namespace game
