#pragma once

#include <fmt/format.h>

#include <cctype>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// What happens to a thing when a key is pressed. It answers what is to be told of it, in lines.
template <typename Thing>
struct Key {
  char Name;
  std::string_view What;
  std::function<std::string(Thing&)> Do;
};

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
    text += fmt::format("  {:5}  {}\n",
                        key.Name == ' '    ? "space"
                        : key.Name == '\t' ? "tab"
                                           : std::string(1, key.Name),
                        key.What);
  }
  return text;
}

}  // namespace game
