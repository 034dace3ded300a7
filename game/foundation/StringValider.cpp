/*
 * Checks typed text byte by byte, independent of the locale. An email address is cut at its first
 * "@": isLocalPart checks what stands before it, isDomain what follows, label by label. A second
 * "@" fails, because no label may contain one.
 */
#include "game/foundation/StringValider.h"

#include <algorithm>

namespace game {

namespace {

constexpr std::string_view Separators = "+-_.";
constexpr size_t ShortestTopLabel = 2;
constexpr size_t LongestTopLabel = 17;

bool isAlphanumeric(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}

bool isSeparator(char c) {
  return Separators.find(c) != Separators.npos;
}

/// Whether the label of a domain may contain this byte after its first one. Letters of all languages are allowed there.
bool isLabelCharacter(char c) {
  return isAlphanumeric(c) || c == '-' || c == '_' || static_cast<unsigned char>(c) >= 0x80;
}

bool isLocalPart(std::string_view text) {
  // Starts as true to refuse a separator in first place: "a.b" passes, ".a" and "a..b" fail.
  bool afterSeparator = true;
  for (const char c : text) {
    if (!isAlphanumeric(c) && (afterSeparator || !isSeparator(c))) return false;
    afterSeparator = isSeparator(c);
  }
  // Refuses a separator at the end, and empty text, for which the flag keeps its first value.
  return !afterSeparator;
}

bool isLabel(std::string_view text) {
  return !text.empty() && isAlphanumeric(text.front()) && std::ranges::all_of(text, isLabelCharacter);
}

bool isDomain(std::string_view text) {
  auto dot = text.find('.');
  if (dot == text.npos) return false;
  // For "mail.example.org" the loop checks "mail" and "example", and leaves "org" to the stricter
  // test below.
  for (; dot != text.npos; dot = text.find('.')) {
    if (!isLabel(text.substr(0, dot))) return false;
    text.remove_prefix(dot + 1);
  }
  return text.size() >= ShortestTopLabel && text.size() <= LongestTopLabel && StringValider::IsAlphanumeric(text);
}

}  // namespace

bool StringValider::IsValidEmailAdress(std::string_view email) {
  const auto at = email.find('@');
  return at != email.npos && isLocalPart(email.substr(0, at)) && isDomain(email.substr(at + 1));
}

bool StringValider::IsAlphanumeric(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, isAlphanumeric);
}

bool StringValider::IsBlank(std::string_view text) {
  return text.find_first_not_of(" \t\r\n") == text.npos;
}

}  // namespace game
