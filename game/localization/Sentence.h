#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

/// A sentence about a player. Its text says with <below> where it begins when his name stands above it.
struct Sentence {
  std::string Whole;
  std::string BelowName;
};

/// The text of that key, with the words in place of {0}, {1} and so on.
Sentence FillSentence(std::string_view key, const std::vector<std::string>& words);

}  // namespace game
