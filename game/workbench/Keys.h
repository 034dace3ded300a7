#pragma once

#include <fmt/format.h>

#include <cctype>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// What happens to a thing when a key is pressed. It answers what is to be told of it, in lines.
template <typename Thing>
struct Key {
  char Name;
  std::string_view What;
  std::function<std::string(Thing&)> Do;
};

/// What is typed for a key that a line can hardly show.
constexpr std::pair<char, std::string_view> KeyWords[] = {{' ', "space"}, {'\t', "tab"}};

/// The keys that a typed line means: such a word, or each of its letters.
inline std::string KeysIn(const std::string& line) {
  for (const auto& [key, word] : KeyWords) {
    if (line == word) return std::string(1, key);
  }
  return line;
}

/// Letters may be small or large. Other keys do nothing.
template <typename Thing>
std::string Press(const std::vector<Key<Thing>>& keys, Thing& thing, char pressed) {
  const auto name = static_cast<char>(std::toupper(static_cast<unsigned char>(pressed)));
  for (const auto& key : keys) {
    if (key.Name == name) return key.Do(thing);
  }
  return "";
}

template <typename Thing>
std::string Describe(const std::vector<Key<Thing>>& keys) {
  std::string text;
  for (const auto& key : keys) {
    std::string name(1, key.Name);
    for (const auto& [hidden, word] : KeyWords) {
      if (key.Name == hidden) name = word;
    }
    text += fmt::format("  {:5}  {}\n", name, key.What);
  }
  return text;
}

}  // namespace game
