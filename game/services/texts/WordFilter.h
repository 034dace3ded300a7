#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>

namespace game {

/// Makes fit to be shown what players write: offensive words get stars, and nothing in it changes how the texts around
/// it look. Any thread may use it.
class WordFilter {
public:
  /// That of the list which comes with the program.
  static const WordFilter& Instance();

  /// Words between blanks; one with a star stands for all that begin like it. Lines with a # in front say nothing.
  explicit WordFilter(std::string_view list);

  std::string Mask(std::string_view text) const;
  bool IsClean(std::string_view text) const { return Mask(text) == text; }

private:
  using Words = std::set<std::u32string, std::less<>>;

  /// How many letters of an offensive word begin here.
  size_t lengthAt(std::u32string_view text, size_t place) const;

  Words whole;
  Words beginnings;
  /// Of scripts without blanks between words.
  Words parts;
  size_t longest = 0;
};

}  // namespace game
