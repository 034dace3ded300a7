/*
 * Turns button types and server messages into translated texts by looking up their keys in
 * constant tables and passing these to Translate. The tables treat gaps differently: a button type
 * without a key is logged and gives an empty text, while a server message without a row is passed
 * on as it came.
 */
#include "game/services/texts/LocalizationHelper_core.h"

#include <algorithm>
#include <utility>

#include "game/foundation/DebugLogger_core.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

/// Keys of the texts on buttons, indexed by ConfirmButtonTextType.
constexpr std::string_view ButtonKeys[] = {
    "",
    LocalizationHelper_core::ConfirmLocalizationKey,
    "LKey_Core_SeeInGooglePlay",
    "LKey_Core_SeeMoreAbout",
    "LKey_Core_Next",
    "LKey_Core_Continue",
    "LKey_Core_Create",
    "LKey_Core_StartGame",
    LocalizationHelper_core::CreateRoomLocalizationKey,
    "LKey_Core_NewGame",
    "LKey_Core_LoadGame",
    "LKey_Core_SeeResults",
    "LKey_Core_LocalGame",
    "LKey_Core_Join",
};

// Messages are compared as a whole, including the full stop, so one that differs in a single
// character is shown untranslated. The first two share a key and look the same to the user.
constexpr std::pair<std::string_view, std::string_view> ServerMessages[] = {
    {"User account not found.", LocalizationHelper_core::InvalidInputParametersKey},
    {"Invalid credentials.", LocalizationHelper_core::InvalidInputParametersKey},
    {"Invalid email address format.", LocalizationHelper_core::InvalidEmailAdressFormatKey},
    {"Password must be at least 8 characters long.", LocalizationHelper_core::InvalidPasswordLengthKey},
};

}  // namespace

std::string LocalizationHelper_core::GetConfirmButtonLocalizationKey(ConfirmButtonTextType confirmButtonTextType) {
  const auto index = static_cast<size_t>(confirmButtonTextType);
  // NoType is 0 and has no key. As the index is unsigned, a negative value becomes a huge one and
  // is caught by the upper bound too. A value added at the end of the enum is logged here until
  // ButtonKeys gets its key.
  if (index == 0 || index >= std::size(ButtonKeys)) {
    DebugLogger_core::LogError("A button was asked for without saying what it does");
    return {};
  }
  return Translate(ButtonKeys[index]);
}

std::string LocalizationHelper_core::GetLocalizedStringWithFormatParams(
    std::string_view basicKey, const std::vector<std::string>& localizedParams) {
  return Translate(basicKey, localizedParams);
}

std::string LocalizationHelper_core::ServerErrorMessageToLocalizedMessage(std::string_view errorMessage) {
  const auto* found =
      std::ranges::find(ServerMessages, errorMessage, [](const auto& message) { return message.first; });
  return found == std::end(ServerMessages) ? std::string(errorMessage) : Translate(found->second);
}

}  // namespace game
