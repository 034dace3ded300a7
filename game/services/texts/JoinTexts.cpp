/*
 * Joins parts of a text, with the colon and the comma taken from translations, while the space
 * between sentences depends on how the first one ends.
 */
#include "game/services/texts/JoinTexts.h"

#include <fmt/format.h>

#include "game/services/texts/FillText.h"

namespace game {

std::string WithHeadline(std::string_view headline, std::string_view text) {
  return Translate("LKey_HeadlineWithColon", {std::string(headline)}).append(text);
}

std::string JoinSentences(std::string_view first, std::string_view second) {
  const bool hasWideEnd = first.ends_with("。") || first.ends_with("：");
  return fmt::format("{}{}{}", first, hasWideEnd ? "" : " ", second);
}

std::string Enumerate(const std::vector<std::string>& texts) {
  // An empty list gives an empty text, and a single text gets no comma.
  return fmt::format("{}", fmt::join(texts, Translate("LKey_EnumerationComma")));
}

}  // namespace game
