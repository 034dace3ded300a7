/*
 * Writes an integer in decimal digits and inserts the separator of the current language after
 * every third digit from the right. A language without a row in the table gets a comma.
 */
#include "game/services/texts/GroupDigits.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "game/foundation/GlobalPrefs_core.h"

namespace game {

namespace {

// A no-break space, so that a number isn't split at the end of a line.
constexpr std::string_view Space = "\u00a0";
/// The thousands separators of the languages that don't use a comma.
constexpr std::pair<Language, std::string_view> Separators[] = {
    {Language::Polish, Space}, {Language::French, Space},  {Language::German, "."},
    {Language::Dutch, "."},    {Language::Russian, Space}, {Language::Portuguese, "."},
    {Language::Italian, "."},  {Language::Spanish, "."},   {Language::Finnish, Space},
};

}  // namespace

std::string GroupDigits(int number) {
  const auto* own = std::ranges::find(Separators, GlobalPrefs_core::Instance().Language(),
                                      &std::pair<Language, std::string_view>::first);
  const std::string_view separator = own == std::end(Separators) ? "," : own->second;
  std::string text = std::to_string(number);
  // The index of the first digit, behind a minus sign. No separator is put there: -123456 becomes
  // -123,456 and not -,123,456.
  const ptrdiff_t first = number < 0 ? 1 : 0;
  for (ptrdiff_t at = std::ssize(text) - 3; at > first; at -= 3) text.insert(static_cast<size_t>(at), separator);
  return text;
}

}  // namespace game
