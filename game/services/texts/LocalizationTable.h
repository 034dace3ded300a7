#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// The texts of the game by key, in all languages, from a CSV table. Its first row has the English names of the
/// languages; each other row begins with a key.
class LocalizationTable {
public:
  static constexpr std::string_view VersionKey = "LKey_LocalizationVersion";

  LocalizationTable() = default;
  explicit LocalizationTable(std::string_view csv);

  /// The version of the table, which is the text of VersionKey; 0 if it has none.
  int Version() const { return version; }
  int LanguageCount() const { return static_cast<int>(languages.size()); }
  /// The index of a language; 0 if the table doesn't have it.
  int IndexOf(std::string_view language) const;

  std::vector<std::string_view> Keys() const;
  bool Has(std::string_view key) const { return texts.contains(key); }
  /// The text of a key in a language, or in the first language of the table if it isn't translated. For an unknown key,
  /// the key itself.
  std::string_view Find(std::string_view key, int language) const;

private:
  std::vector<std::string> languages;
  std::map<std::string, std::vector<std::string>, std::less<>> texts;
  int version = 0;
};

}  // namespace game
