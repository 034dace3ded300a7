#include "game/localization/Sentence.h"

#include "engine/graphics/Letters.h"
#include "game/foundation/Enums.h"
#include "game/localization/ChangeCase.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

constexpr std::string_view Below = "<below>";

std::string startingLarge(std::string_view sentence) {
  const auto letters = engine::ReadLetters(sentence);
  if (letters.size() < 2) return std::string(sentence);
  const size_t rest = letters[1].Byte;
  return ChangeCase(sentence.substr(0, rest), StringFormatType::Upper).append(sentence.substr(rest));
}

}  // namespace

Sentence FillSentence(std::string_view key, const std::vector<std::string>& words) {
  std::string text = LanguageManager::GetLocalized(key);
  const size_t mark = text.find(Below);
  if (mark != text.npos) text.erase(mark, Below.size());
  const std::string whole = FillText(text, words);
  return {whole, mark == text.npos ? whole : startingLarge(FillText(text.substr(mark), words))};
}

}  // namespace game
