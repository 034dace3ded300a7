/*
 * Goes through the locales that the user prefers, as the system lists them, and returns the first
 * whose language is both in the table and supported by the game. English is the result if no
 * locale fits, without a check that it is supported.
 */
#include "game/services/texts/SystemLanguage.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

#include <algorithm>
#include <memory>
#include <string_view>

#include "game/foundation/Enums.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

struct LanguageCode {
  std::string_view Code;
  /// The country in which Code stands for this language. Empty for all countries that have no row of their own.
  std::string_view Country;
  Language Value;
};

// The first matching row counts, so rows with a country must stand before the row of the same code
// without one. If {"zh", ""} came first, it would also match "TW" and "HK".
constexpr LanguageCode Codes[] = {
    {"en", "", Language::English},
    {"pl", "", Language::Polish},
    {"fr", "", Language::French},
    {"de", "", Language::German},
    {"nl", "", Language::Dutch},
    {"ru", "", Language::Russian},
    {"pt", "", Language::Portuguese},
    {"it", "", Language::Italian},
    {"es", "", Language::Spanish},
    {"fi", "", Language::Finnish},
    {"ja", "", Language::Japanese},
    {"ko", "", Language::Korean},
    {"zh", "TW", Language::ChineseTraditional},
    {"zh", "HK", Language::ChineseTraditional},
    {"zh", "", Language::ChineseSimplified},
};

}  // namespace

Language SystemLanguage() {
  // SDL hands over a list that the caller has to free. It may be null, and otherwise ends with an
  // entry whose language is null; the loop handles both.
  const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
  for (const SDL_Locale* locale = locales.get(); locale && locale->language; ++locale) {
    // A locale may come without a country, and a string_view must not be made from null. "zh"
    // alone thus gives simplified Chinese.
    const std::string_view country = locale->country ? locale->country : "";
    const auto* found = std::ranges::find_if(Codes, [&](const LanguageCode& each) {
      return each.Code == locale->language && (each.Country.empty() || each.Country == country);
    });
    // An unsupported language doesn't end the search: with Finnish before Polish and only Polish
    // supported, the result is Polish.
    if (found != std::end(Codes) && LanguageManager::IsLanguageSupported(found->Value)) return found->Value;
  }
  return Language::English;
}

}  // namespace game
