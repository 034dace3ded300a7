#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Keys and texts that many windows need.
class LocalizationHelper_core {
public:
  static constexpr std::string_view ConfirmLocalizationKey = "LKey_Core_Confirm";
  static constexpr std::string_view CreateRoomLocalizationKey = "LKey_Core_CreateRoomKey";
  static constexpr std::string_view LoadingLocalizationKey = "LKey_Core_Loading...";
  static constexpr std::string_view CancelLocalizationKey = "LKey_Core_Cancel";
  static constexpr std::string_view AbandonLocalizationKey = "Core_Abandon";
  static constexpr std::string_view NameCannotBeEmptyKey = "LKey_Core_EmptyName";
  static constexpr std::string_view InvalidInputParametersKey = "LKey_Core_Invalid input parameters.";
  static constexpr std::string_view InvalidEmailAdressFormatKey = "LKey_Core_InvalidEmail";  // Misspelt: Address.
  static constexpr std::string_view InvalidPasswordLengthKey = "LKey_Core_PasswordMustBeAtLeast8ChatactersLong";
  static constexpr std::string_view TimeIsOverTitleKey = "LKey_Core_PushNotificationTimeIsOverTitle";
  static constexpr std::string_view TimeIsOverMessageKey = "LKey_Core_PushNotificationTimeIsOverMessage";

  enum class ConfirmButtonTextType : int32_t {
    NoType,
    Confirm,
    Buy,
    BuyMoreInfo,
    Next,
    Continue,
    Create,
    StartGame,
    CreateRoom,
    NewGame,
    LoadGame,
    SeeResults,
    LocalGame,
    Join,
  };

  /// The translated text of a button. The name is misleading: it is not the key.
  static std::string GetConfirmButtonLocalizationKey(ConfirmButtonTextType confirmButtonTextType);
  /// Fills parameters into the text of a key. They are inserted as they are, so keys among them have to be translated
  /// before.
  static std::string GetLocalizedStringWithFormatParams(std::string_view basicKey,
                                                        const std::vector<std::string>& localizedParams);
  /// Translates the known error messages of a server. Unknown messages are returned unchanged.
  static std::string ServerErrorMessageToLocalizedMessage(std::string_view errorMessage);
};

}  // namespace game
