#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// A record of saved files: keys with their values, which are already converted to text. The entries are written in the
/// order in which they were added.
class JsonDictionary {
public:
  using value_type = std::pair<std::string, std::string>;
  using const_iterator = std::vector<value_type>::const_iterator;

  /// Adds a value under a key. Throws if the key exists already.
  void Add(std::string key, std::string value);
  bool Contains(std::string_view key) const { return places.contains(key); }
  /// The value under a key. Throws if the key is missing.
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

/// Writes a record as one line like {"name":"Anna","level":3,"map":[Italy],"scores":[4,7]}. Special characters aren't
/// escaped.
std::string FromDictionaryToJson(const JsonDictionary& dictionary);

/// Reads a line that FromDictionaryToJson has written, and removes the quotes around values. If the text is damaged,
/// logs an error and returns an empty dictionary.
JsonDictionary FromJsonToDictionary(std::string_view json);

/// The items of an object or a list, cut at the commas outside all brackets and freed from quotes.
std::vector<std::string> FromJsonToStringList(std::string_view json);

/// Puts a text into quotes. The format has no escapes, so inner quotes and a backslash at the end are dropped.
std::string addQuota(std::string_view text);

/// Adds a text that may contain any characters. If the key exists already, nothing changes.
// Misspelt: AddByteArrayFormattedString.
void AddByteArrayFormatedString(JsonDictionary& dictionary, std::string_view key, std::string_view payload);

/// Removes the whitespace between values.
std::string GetShortJSON(std::string_view json);

/// Removes special characters within quotes, to repair saved games whose names contain brackets or commas.
std::string GetRemoveSpecialCharactersFromJSON(std::string_view json);

/// Removes , : [ ] { and }, which old readers interpret even within quotes. To be called for every text that users type
/// before it is written.
std::string RemoveIllegalCharactersFromString(std::string text);

}  // namespace game
