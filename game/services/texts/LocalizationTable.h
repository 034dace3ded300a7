#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// The texts of the game by key, in all languages: a comma-separated table. Its first row names the languages by their
/// English names, and each other one begins with a key.
class LocalizationTable {
public:
  static constexpr std::string_view VersionKey = "LKey_LocalizationVersion";

  LocalizationTable() = default;
  explicit LocalizationTable(std::string_view csv);

  /// The number beside VersionKey, near the top of the table; 0 without one.
  int Version() const { return version; }
  int LanguageCount() const { return static_cast<int>(languages.size()); }
  /// The place of a language, or the first place for one that the table lacks.
  int IndexOf(std::string_view language) const;

  std::vector<std::string_view> Keys() const;
  bool Has(std::string_view key) const { return texts.contains(key); }
  /// The text in that language, or in the first one where it has none. A key that the table lacks is its own text.
  std::string_view Find(std::string_view key, int language) const;

private:
  std::vector<std::string> languages;
  std::map<std::string, std::vector<std::string>, std::less<>> texts;
  int version = 0;
};

}  // namespace game
