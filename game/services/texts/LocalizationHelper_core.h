#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// Texts that windows of every kind need.
class LocalizationHelper_core {
public:
  static constexpr std::string_view ConfirmLocalizationKey = "LKey_Core_Confirm";
  static constexpr std::string_view CreateRoomLocalizationKey = "LKey_Core_CreateRoomKey";
  static constexpr std::string_view LoadingLocalizationKey = "LKey_Core_Loading...";
  static constexpr std::string_view CancelLocalizationKey = "LKey_Core_Cancel";
  static constexpr std::string_view AbandonLocalizationKey = "Core_Abandon";
  static constexpr std::string_view NameCannotBeEmptyKey = "LKey_Core_EmptyName";
  static constexpr std::string_view InvalidInputParametersKey = "LKey_Core_Invalid input parameters.";
  static constexpr std::string_view InvalidEmailAdressFormatKey = "LKey_Core_InvalidEmail";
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

  /// The text of a button, not its key.
  static std::string GetConfirmButtonLocalizationKey(ConfirmButtonTextType confirmButtonTextType);
  /// The parameters stand in the text as they are: translate those that are keys first.
  static std::string GetLocalizedStringWithFormatParams(std::string_view basicKey,
                                                        const std::vector<std::string>& localizedParams);
  /// What a server says, in the user's language where it is known.
  static std::string ServerErrorMessageToLocalizedMessage(std::string_view errorMessage);
};

}  // namespace game
