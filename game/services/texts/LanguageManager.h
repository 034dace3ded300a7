#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/events/Event.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

enum class Language : int32_t;

enum class LocalizationKeyType : int32_t { NoType, Release, Beta };

/// Translates keys into the texts that users see. Main thread only. Keys may be written with or without "LKey_" in
/// front.
class LanguageManager {
public:
  static constexpr LocalizationKeyType CurrentLocalizationType = LocalizationKeyType::Beta;

  /// The text in the user's language. For an unknown key, the key itself with "LKey_" in front.
  static std::string GetLocalized(std::string_view key) { return GetLocalizedWithLangugeIndex(key, -1); }
  /// The text of a key in the language with this index, which counts the columns of the table. -1 stands for the user's
  /// language.
  static std::string GetLocalizedWithLangugeIndex(std::string_view key, int languageIndex);  // Misspelt: Language.
  static std::string GetDefaultLanguageTranlationForKey(std::string_view key) {              // Misspelt: Translation.
    return GetLocalizedWithLangugeIndex(key, 0);
  }
  static bool KeyExists(std::string_view key);
  static int LaguagesCount();  // Misspelt: LanguagesCount.

  /// The key as it is written in the table: with "LKey_" in front, and with the suffix for this platform if there is
  /// one.
  static std::string GetModifiedKey(std::string_view key);
  static std::string_view GetPrefixForType(LocalizationKeyType keyType);
  static std::string_view RemoveAnyPrefix(std::string_view text);
  /// The suffix of keys whose texts are only shown on this platform.
  static std::string_view GetPlatformSpecificSuffix(PlatformType platformType);
  static std::string_view RemoveAnySuffix(std::string_view text);

  /// The English name, which tables and servers use; empty for NoLanguage.
  static std::string_view GetEnglishLanguageName(Language language);
  static std::string_view GetLanguageNativeName(Language language);
  static Language GetLanguageFromEngilshName(std::string_view languageEnglishName);  // Misspelt: English.

  /// The languages that users can choose, in the order of the menu.
  static const std::vector<Language>& GetSupportedLangugages();  // Misspelt: GetSupportedLanguages.
  static bool IsLanguageSupported(Language language);

  /// Loads the table again: from the downloaded file if it is newer than the program's own.
  static void Reload();
  /// Raised when visible texts have to be updated: another language was chosen, or newer texts were downloaded.
  static engine::Event<void()>& OnTextsChanged();

  /// Splits "ShowOpponentsCards" into "Show", "Opponents", "Cards".
  static std::vector<std::string> SplitCamelCase(std::string_view source);
};

}  // namespace game
