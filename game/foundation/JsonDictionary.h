#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// A record as text by text: every value is already written out, and the order of adding is the order of the file.
class JsonDictionary {
public:
  using value_type = std::pair<std::string, std::string>;
  using const_iterator = std::vector<value_type>::const_iterator;

  /// Throws when the key is taken.
  void Add(std::string key, std::string value);
  bool Contains(std::string_view key) const { return places.contains(key); }
  /// Throws when the key is missing.
  const std::string& At(std::string_view key) const;

  size_t size() const { return entries.size(); }
  bool empty() const { return entries.empty(); }
  const_iterator begin() const { return entries.begin(); }
  const_iterator end() const { return entries.end(); }

private:
  std::vector<value_type> entries;
  std::map<std::string, size_t, std::less<>> places;
};

/// The key under which a record names its own class.
inline constexpr std::string_view ClassKey = "classKey";

/// One line like {"name":"Anna","level":3,"map":[Italy],"scores":[4,7]}. Nothing in it is escaped.
std::string FromDictionaryToJson(const JsonDictionary& dictionary);

/// Reads what FromDictionaryToJson wrote; values come without their quotes. Damaged text gives an error in the log and
/// an empty dictionary.
JsonDictionary FromJsonToDictionary(std::string_view json);

/// The items of an object or a list, cut at the commas outside all brackets and freed from quotes.
std::vector<std::string> FromJsonToStringList(std::string_view json);

/// The quoted form of a text. Readers know no escapes, so quotes inside and a backslash at the end are dropped.
std::string addQuota(std::string_view text);

/// Adds a long text that readers find whole whatever it holds. An existing value under the same key stays.
void AddByteArrayFormatedString(JsonDictionary& dictionary, std::string_view key, std::string_view payload);

/// The text without the whitespace that people put between values.
std::string GetShortJSON(std::string_view json);

/// The text with the contents of all quotes cleaned: saves whose names hold brackets or commas are readable again.
std::string GetRemoveSpecialCharactersFromJSON(std::string_view json);

/// Drops , : [ ] { and }, which mean something to readers also inside quotes. Every text that people type passes
/// through here before it is written.
std::string RemoveIllegalCharactersFromString(std::string text);

}  // namespace game
