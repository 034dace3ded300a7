#include "kit/online/desk/RegexValidation_core.h"

#include <hb.h>

#include <algorithm>
#include <vector>

#include "engine/storage/Utf8.h"

namespace game {

namespace {

using Text = std::u32string_view;

constexpr Text SignsOfLocalPart = U"!#$%&'*+-/=?^_`{|}~";
constexpr size_t ShortestTopLabel = 2;
constexpr size_t LongestTopLabel = 4;

bool isDigit(char32_t letter) {
  return letter >= '0' && letter <= '9';
}

bool isLatinLetter(char32_t letter) {
  return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
}

/// Whether a character can be part of a word, in any script.
bool isWordLetter(char32_t letter) {
  switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), letter)) {
    case HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_TITLECASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_MODIFIER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_OTHER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER:
    case HB_UNICODE_GENERAL_CATEGORY_CONNECT_PUNCTUATION:
      return true;
    default:
      return false;
  }
}

std::vector<Text> splitAtDots(Text text) {
  std::vector<Text> parts;
  for (auto dot = text.find('.'); dot != text.npos; dot = text.find('.')) {
    parts.push_back(text.substr(0, dot));
    text.remove_prefix(dot + 1);
  }
  parts.push_back(text);
  return parts;
}

template <typename Fits>
bool consistsOf(Text text, Fits fits) {
  return !text.empty() && std::ranges::all_of(text, fits);
}

bool isRun(Text text) {
  return consistsOf(
      text, [](char32_t letter) { return isWordLetter(letter) || SignsOfLocalPart.find(letter) != Text::npos; });
}

bool isLabel(Text text) {
  return consistsOf(text, [](char32_t letter) { return isWordLetter(letter) || letter == '-'; });
}

bool isHost(Text text) {
  auto labels = splitAtDots(text);
  const bool isNumber = labels.size() == 4 && std::ranges::all_of(labels, [](Text label) {
                          return label.size() <= 3 && consistsOf(label, isDigit);
                        });
  if (isNumber) return true;
  const Text top = labels.back();
  labels.pop_back();
  return !labels.empty() && std::ranges::all_of(labels, isLabel) && top.size() >= ShortestTopLabel &&
         top.size() <= LongestTopLabel && consistsOf(top, isLatinLetter);
}

}  // namespace

bool RegexValidation_core::ValidateEmailFormat(std::string_view input) {
  std::u32string letters;
  for (const auto& letter : engine::ReadLetters(input)) letters += letter.Code;
  const Text text = letters;
  const auto at = text.find('@');
  return at != text.npos && std::ranges::all_of(splitAtDots(text.substr(0, at)), isRun) && isHost(text.substr(at + 1));
}

RegexValidation_core::EmailOrNickname RegexValidation_core::ValidateForEmailOrNickname(const std::string& input) {
  return ValidateEmailFormat(input) ? EmailOrNickname{.Email = input} : EmailOrNickname{.Username = input};
}

}  // namespace game
