#include "game/services/texts/JoinTexts.h"

#include <fmt/format.h>

#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

std::string WithHeadline(std::string_view headline, std::string_view text) {
  return FillText(LanguageManager::GetLocalized("LKey_HeadlineWithColon"), {std::string(headline)}).append(text);
}

std::string Enumerate(const std::vector<std::string>& texts) {
  return fmt::format("{}", fmt::join(texts, LanguageManager::GetLocalized("LKey_EnumerationComma")));
}

}  // namespace game
