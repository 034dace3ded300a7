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

/// Every text that users see is a key here, translated when it is shown. For the main thread.
///
/// Keys may be written with or without "LKey_" in front.
class LanguageManager {
public:
  static constexpr LocalizationKeyType CurrentLocalizationType = LocalizationKeyType::Beta;

  /// In the user's language. A key that no table has is its own text, with "LKey_" in front.
  static std::string GetLocalized(std::string_view key) { return GetLocalizedWithLangugeIndex(key, -1); }
  /// In the language of that column of the table; -1 for the user's.
  static std::string GetLocalizedWithLangugeIndex(std::string_view key, int languageIndex);
  static std::string GetDefaultLanguageTranlationForKey(std::string_view key) {
    return GetLocalizedWithLangugeIndex(key, 0);
  }
  static bool KeyExists(std::string_view key);
  static int LaguagesCount();

  /// The key as the table has it.
  static std::string GetModifiedKey(std::string_view key);
  static std::string_view GetPrefixForType(LocalizationKeyType keyType);
  static std::string_view RemoveAnyPrefix(std::string_view text);
  /// What ends keys that only some platforms have.
  static std::string_view GetPlatformSpecificSuffix(PlatformType platformType);
  static std::string_view RemoveAnySuffix(std::string_view text);

  /// The name by which tables and servers know a language; empty for none.
  static std::string_view GetEnglishLanguageName(Language language);
  static std::string_view GetLanguageNativeName(Language language);
  static Language GetLanguageFromEngilshName(std::string_view languageEnglishName);

  /// Those that users can choose, in the order in which they are offered.
  static const std::vector<Language>& GetSupportedLangugages();
  static bool IsLanguageSupported(Language language);

  /// Reads the table again, from the downloaded file if that is newer than the one that came with the program.
  static void Reload();
  /// What is on the screen asks for its texts again: another language was chosen, or new texts have come.
  static engine::Event<void()>& OnTextsChanged();

  /// "ShowOpponentsCards" as "Show", "Opponents", "Cards".
  static std::vector<std::string> SplitCamelCase(std::string_view source);
};

}  // namespace game
