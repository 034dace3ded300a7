#pragma once

#include <fmt/format.h>

#include <cctype>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// A key of a program for developers, and its action. Do returns the text to print, in whole lines.
template <typename Thing>
struct Key {
  char Name;
  std::string_view What;
  std::function<std::string(Thing&)> Do;
};

/// The words that are typed for keys without a visible letter.
constexpr std::pair<char, std::string_view> KeyWords[] = {{' ', "space"}, {'\t', "tab"}, {'5', "F5"}, {'6', "F6"}};

/// The keys that a typed line stands for. A line that is a word of KeyWords stands for one key; in any other line, each
/// letter is a key.
inline std::string KeysIn(const std::string& line) {
  for (const auto& [key, word] : KeyWords) {
    if (line == word) return std::string(1, key);
  }
  return line;
}

/// Runs the action of a key and returns its text. Upper and lower case are the same. An unknown key does nothing.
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
