/*
 * Builds texts in one pass from left to right: the part before a brace is copied, then either an
 * argument or the brace itself follows. Arguments go straight into the result and aren't scanned
 * again, so a "{1}" inside an argument stays as it is. Translate feeds this pass with the text
 * that LanguageManager finds for a key.
 */
#include "game/services/texts/FillText.h"

#include <charconv>

#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

/// An invisible character. After a "<" it keeps the text from being read as a tag, since no tag's name begins with it.
constexpr std::string_view WordJoiner = "\u2060";

}  // namespace

std::string FillText(std::string_view format, const std::vector<std::string>& arguments) {
  std::string text;
  while (!format.empty()) {
    const auto open = std::min(format.find('{'), format.size());
    text += format.substr(0, open);
    format.remove_prefix(open);
    if (format.empty()) break;

    const char* const last = format.data() + format.size();
    size_t number = 0;
    const auto [end, error] = std::from_chars(format.data() + 1, last, number);
    if (error == std::errc() && end != last && *end == '}' && number < arguments.size()) {
      text += arguments[number];
      format.remove_prefix(static_cast<size_t>(end - format.data()) + 1);
    } else {
      // Only the brace is taken, so the search goes on right behind it: "{{0}" gives "{" and then
      // the first argument.
      text += '{';
      format.remove_prefix(1);
    }
  }
  return text;
}

std::string Translate(std::string_view key, const std::vector<std::string>& arguments) {
  return FillText(LanguageManager::GetLocalized(key), arguments);
}

std::string WithoutTags(std::string_view text) {
  std::string plain;
  for (const char letter : text) {
    plain += letter;
    if (letter == '<') plain += WordJoiner;
  }
  return plain;
}

}  // namespace game
