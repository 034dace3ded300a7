#pragma once

#include <fmt/format.h>

#include <charconv>
#include <concepts>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <type_traits>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/JsonDictionary.h"

namespace game {

/// A type that can be written to a JsonDictionary and read from one. The value under ClassKey is ignored: the reading
/// code determines the type.
template <typename T>
concept IJsonCustomSerializable = std::constructible_from<T, const JsonDictionary&> && requires(const T& record) {
  { record.toDict() } -> std::same_as<JsonDictionary>;
};

template <typename T>
concept JsonText = std::convertible_to<const T&, std::string_view>;

template <typename T>
concept JsonList = std::ranges::range<const T> && !JsonText<T>;

template <JsonList List>
std::string FromListToJson(const List& list);

/// The text of a value, as it is written in a list.
template <typename T>
std::string ToJsonElement(const T& value) {
  if constexpr (std::same_as<T, bool>) {
    return value ? "True" : "False";
  } else if constexpr (std::integral<T>) {
    return std::to_string(value);
  } else if constexpr (std::is_enum_v<T>) {
    const auto name = NameOf(value);
    return name.empty() ? std::to_string(static_cast<std::underlying_type_t<T>>(value)) : std::string(name);
  } else if constexpr (JsonText<T>) {
    return addQuota(value);
  } else if constexpr (JsonList<T>) {
    return FromListToJson(value);
  } else {
    static_assert(IJsonCustomSerializable<T>, "saved records hold integers, truths, texts, enumerations and records");
    return FromDictionaryToJson(value.toDict());
  }
}

template <JsonList List>
std::string FromListToJson(const List& list) {
  std::string json = "[";
  for (const auto& element : list) {
    if (json.size() > 1) json += ',';
    json += ToJsonElement<std::ranges::range_value_t<List>>(element);
  }
  return json += ']';
}

/// Adds a value. If the key exists already, the new value is dropped with a warning. An empty optional adds nothing.
template <typename T>
void AddObject(JsonDictionary& dictionary, std::string_view key, const T& value) {
  static_assert(!JsonList<T>, "lists are added with AddList");
  if (dictionary.Contains(key)) {
    DebugLogger_core::LogWarning(
        fmt::format("The key \"{}\" is already in the record: its second value is dropped.", key));
  } else if constexpr (std::same_as<T, bool>) {
    dictionary.Add(std::string(key), addQuota(ToJsonElement(value)));
  } else if constexpr (std::is_enum_v<T>) {
    dictionary.Add(std::string(key), "[" + ToJsonElement(value) + "]");
  } else {
    dictionary.Add(std::string(key), ToJsonElement(value));
  }
}

template <typename T>
void AddObject(JsonDictionary& dictionary, std::string_view key, const std::optional<T>& value) {
  if (value) AddObject(dictionary, key, *value);
}

/// Adds a list, which may contain lists. Throws if the key exists already.
template <JsonList List>
void AddList(JsonDictionary& dictionary, std::string_view key, const List& list) {
  dictionary.Add(std::string(key), FromListToJson(list));
}

/// Parses a whole number, with an optional sign and surrounding spaces. Throws for anything else.
template <std::integral T>
T ParseNumber(std::string_view text) {
  auto digits = text;
  while (!digits.empty() && digits.front() == ' ') digits.remove_prefix(1);
  while (!digits.empty() && digits.back() == ' ') digits.remove_suffix(1);
  if (digits.size() > 1 && digits[0] == '+' && digits[1] != '-') digits.remove_prefix(1);
  T value{};
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
  if (error != std::errc() || end != digits.data() + digits.size()) {
    throw std::invalid_argument(fmt::format("\"{}\" is no number of this size", text.substr(0, 40)));
  }
  return value;
}

/// Parses a value of type T. Throws if the text is no such value.
template <typename T>
T fromString2Object(std::string_view text) {
  if constexpr (std::same_as<T, bool>) {
    return text == "True";
  } else if constexpr (std::integral<T>) {
    return ParseNumber<T>(text);
  } else if constexpr (std::is_enum_v<T>) {
    if (text.size() >= 2 && text.front() == '[' && text.back() == ']') text = text.substr(1, text.size() - 2);
    const auto member = FromName<T>(text);
    return member ? *member : static_cast<T>(ParseNumber<std::underlying_type_t<T>>(text));
  } else if constexpr (std::same_as<T, std::string>) {
    return std::string(text);
  } else if constexpr (JsonList<T>) {
    T list;
    for (const auto& item : FromJsonToStringList(text)) {
      list.push_back(fromString2Object<std::ranges::range_value_t<T>>(item));
    }
    return list;
  } else {
    static_assert(IJsonCustomSerializable<T>, "saved records hold integers, truths, texts, enumerations and records");
    return T(FromJsonToDictionary(text));
  }
}

/// Reads the value under a key. If it is missing, that is logged and the default value returned.
template <typename T>
T initObject(const JsonDictionary& dictionary, std::string_view key) {
  static_assert(!JsonList<T>, "lists are read with initList");
  if (dictionary.Contains(key)) return fromString2Object<T>(dictionary.At(key));
  DebugLogger_core::LogWarning(fmt::format("A saved record has no \"{}\".", key));
  return T{};
}

/// Reads the list under a key, which may contain lists. Throws if the key is missing.
template <typename T>
std::vector<T> initList(const JsonDictionary& dictionary, std::string_view key) {
  return fromString2Object<std::vector<T>>(dictionary.At(key));
}

}  // namespace game
