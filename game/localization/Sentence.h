#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game {

/// A sentence about a player, in two forms: whole, and without his name for use below a heading with the name. The tag
/// <below> in the text marks where the second form begins.
struct Sentence {
  std::string Whole;
  std::string BelowName;
};

/// The sentence of a key, with `words` filled into {0}, {1} and so on.
Sentence FillSentence(std::string_view key, const std::vector<std::string>& words);

}  // namespace game
