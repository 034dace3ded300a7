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

}  // namespace game
