#include "game/foundation/JsonDictionary.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "game/foundation/DebugLogger_core.h"

namespace game {

namespace {

constexpr std::string_view Illegal = ",[]{}:";
constexpr std::string_view Spaces = " \t\n\v\f\r";
constexpr std::string_view ByteArraySuffix = "_BA";
constexpr std::string_view ByteArrayStart = "bytearrstart";
constexpr std::string_view ByteArrayStop = "bytearraystop";
constexpr std::string_view ByteArrayOpening = "_BA\":bytearrstart";

bool isIllegal(char c) {
  return Illegal.find(c) != Illegal.npos;
}

bool isWordCharacter(char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

struct ByteArrayEntry {
  std::string_view Key;
  std::string_view Payload;
};

/// Moves the byte-array entries of a text, also those of nested records, into the list `cut`, and returns the rest of
/// the text.
std::string removeByteArrayEntries(std::string_view json, std::vector<ByteArrayEntry>& cut) {
  std::string rest;
  size_t kept = 0;
  for (size_t from = 0;;) {
    const auto opening = json.find(ByteArrayOpening, from);
    if (opening == json.npos) break;
    const auto payload = opening + ByteArrayOpening.size();
    from = payload;

    auto key = opening;
    while (key > kept && isWordCharacter(json[key - 1])) --key;
    if (key == kept || json[key - 1] != '"') continue;
    const auto stop = json.find(ByteArrayStop, payload);
    if (stop == json.npos) break;

    cut.push_back({json.substr(key, opening - key), json.substr(payload, stop - payload)});
    auto begin = key - 1;
    if (begin > kept && json[begin - 1] == ',') --begin;
    rest += json.substr(kept, begin - kept);
    from = kept = stop + ByteArrayStop.size();
  }
  return rest += json.substr(kept);
}

}  // namespace

void JsonDictionary::Add(std::string key, std::string value) {
  if (!places.emplace(key, entries.size()).second) {
    throw std::invalid_argument("the key \"" + key + "\" stands twice in one record");
  }
  entries.emplace_back(std::move(key), std::move(value));
}

const std::string& JsonDictionary::At(std::string_view key) const {
  const auto found = places.find(key);
  if (found == places.end()) throw std::out_of_range("the key \"" + std::string(key) + "\" is missing");
  return entries[found->second].second;
}

std::string FromDictionaryToJson(const JsonDictionary& dictionary) {
  size_t size = 2;
  for (const auto& [key, value] : dictionary) size += key.size() + value.size() + 4;
  std::string json = "{";
  json.reserve(size);
  for (const auto& [key, value] : dictionary) {
    if (json.size() > 1) json += ',';
    json += '"';
    json += key;
    json += "\":";
    json += value;
  }
  return json += '}';
}

JsonDictionary FromJsonToDictionary(std::string_view json) try {
  std::vector<ByteArrayEntry> byteArrays;
  JsonDictionary dictionary;
  for (auto& item : FromJsonToStringList(removeByteArrayEntries(json, byteArrays))) {
    const auto colon = item.find(':');
    if (colon == item.npos) throw std::invalid_argument("an entry has no key: " + item.substr(0, 40));
    dictionary.Add(item.substr(0, colon), item.substr(colon + 1));
  }
  for (const auto& [key, payload] : byteArrays) {
    if (!key.empty() && !payload.empty()) dictionary.Add(std::string(key), std::string(payload));
  }
  return dictionary;
} catch (const std::exception& error) {
  DebugLogger_core::LogError(fmt::format("A record cannot be read: {}", error.what()));
  return {};
}

std::vector<std::string> FromJsonToStringList(std::string_view json) {
  std::vector<std::string> items;
  if (json.size() <= 2) return items;
  const auto inner = json.substr(1, json.size() - 2);
  items.emplace_back();
  int64_t depth = 0;
  for (const char c : inner) {
    if (c == '[' || c == '{') ++depth;
    if (c == ']' || c == '}') --depth;
    if (c == ',' && depth == 0) {
      items.emplace_back();
    } else if (c != '"') {
      items.back() += c;
    }
  }
  return items;
}

std::string addQuota(std::string_view text) {
  std::string quoted = "\"";
  std::ranges::copy_if(text, std::back_inserter(quoted), [](char c) { return c != '"'; });
  while (quoted.back() == '\\') quoted.pop_back();
  return quoted += '"';
}

void AddByteArrayFormatedString(JsonDictionary& dictionary, std::string_view key, std::string_view payload) {
  if (dictionary.Contains(key)) return;
  std::string value;
  value.reserve(ByteArrayStart.size() + payload.size() + ByteArrayStop.size());
  value.append(ByteArrayStart).append(payload).append(ByteArrayStop);
  dictionary.Add(std::string(key).append(ByteArraySuffix), std::move(value));
}

std::string GetShortJSON(std::string_view json) {
  std::string text;
  text.reserve(json.size());
  bool quoted = false;
  for (size_t i = 0; i < json.size(); ++i) {
    const char c = json[i];
    if (!quoted && Spaces.find(c) != Spaces.npos) continue;
    text += c;
    if (c == '"') quoted = !quoted;
    if (quoted && c == '\\' && i + 1 < json.size()) text += json[++i];
  }
  return text;
}

std::string GetRemoveSpecialCharactersFromJSON(std::string_view json) {
  std::string text;
  text.reserve(json.size());
  bool quoted = false;
  for (const char c : json) {
    if (c == '"') quoted = !quoted;
    if (!quoted || !isIllegal(c)) text += c;
  }
  return text;
}

std::string RemoveIllegalCharactersFromString(std::string text) {
  std::erase_if(text, isIllegal);
  return text;
}

}  // namespace game
