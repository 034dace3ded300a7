#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

// Joins texts with the punctuation of the user's language.

/// A headline with its text, as in "Price: 7".
std::string WithHeadline(std::string_view headline, std::string_view text);
/// Two sentences after each other. No space follows the wide full stops and colons of Chinese and Japanese.
std::string JoinSentences(std::string_view first, std::string_view second);
/// A list of texts, as in "Wine, cloth".
std::string Enumerate(const std::vector<std::string>& texts);

}  // namespace game
