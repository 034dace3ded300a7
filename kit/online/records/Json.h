#pragma once

#include <algorithm>
#include <boost/pfr.hpp>
#include <charconv>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "kit/online/records/CustomData.h"

// Converts plain structs to JSON and back: an object whose members are named like the fields. Include this in .cpp
// files only, because it takes long to compile.

namespace game::online::systems {

template <typename T>
std::string ToJson(const T& value);

/// Reads a record from JSON. Returns nullopt if the text isn't JSON, if a member has the wrong type, or if values are
/// nested more than `mostLevels` deep, which could overflow the stack. Missing members and null leave the field's
/// default; unknown members are ignored.
template <typename T>
std::optional<T> FromJson(std::string_view text, int mostLevels = 64);

namespace json {

using Node = nlohmann::json;

template <typename T, template <typename...> typename Template>
constexpr bool Is = false;
template <template <typename...> typename Template, typename... Ts>
constexpr bool Is<Template<Ts...>, Template> = true;

template <typename T>
struct Sample {
  T Value;
};
template <typename T>
extern const Sample<T> sample;

/// A text that contains the name of the field, as the compiler prints it.
template <const auto* Field>
consteval std::string_view Signature() {
  return __PRETTY_FUNCTION__;
}

template <typename T, size_t Index>
consteval std::string_view FieldName() {
  const std::string_view text = Signature<&boost::pfr::get<Index>(sample<T>.Value)>();
  const auto end = std::min(text.find(");"), text.rfind(']'));
  const auto begin = text.find_last_of(":.", end) + 1;
  return text.substr(begin, end - begin);
}

template <typename T>
Node Write(const T& value) {
  if constexpr (std::is_same_v<T, CustomData>) {
    return value.IsThere() ? Node::parse(value.Json, nullptr, false) : Node();
  } else if constexpr (std::is_enum_v<T>) {
    return static_cast<std::underlying_type_t<T>>(value);
  } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
    return value;
  } else if constexpr (Is<T, std::optional>) {
    return value ? Write(*value) : Node();
  } else if constexpr (Is<T, std::vector>) {
    auto node = Node::array();
    for (const auto& element : value) node.push_back(Write(element));
    return node;
  } else if constexpr (Is<T, std::map>) {
    auto node = Node::object();
    for (const auto& [key, element] : value) {
      if constexpr (std::is_same_v<typename T::key_type, std::string>) {
        node[key] = Write(element);
      } else {
        node[std::to_string(static_cast<int64_t>(key))] = Write(element);
      }
    }
    return node;
  } else {
    auto node = Node::object();
    [&]<size_t... Index>(std::index_sequence<Index...>) {
      ((node[std::string(FieldName<T, Index>())] = Write(boost::pfr::get<Index>(value))), ...);
    }
    (std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
    return node;
  }
}

template <typename T>
bool Read(const Node& node, T& value);

template <typename T>
bool ReadNumber(const Node& node, T& value) {
  if constexpr (std::is_floating_point_v<T>) {
    if (!node.is_number()) return false;
    value = node.get<T>();
    return true;
  } else {
    if (!node.is_number_integer()) return false;
    const auto number = node.get<int64_t>();
    value = static_cast<T>(number);
    return static_cast<int64_t>(value) == number && (!node.is_number_unsigned() || number >= 0);
  }
}

template <typename T>
bool ReadMap(const Node& node, T& map) {
  if (!node.is_object()) return false;
  for (const auto& [name, element] : node.items()) {
    typename T::key_type key{};
    if constexpr (std::is_same_v<typename T::key_type, std::string>) {
      key = name;
    } else {
      int32_t number = 0;
      const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
      if (error != std::errc() || end != name.data() + name.size()) return false;
      key = static_cast<typename T::key_type>(number);
    }
    if (!Read(element, map[key])) return false;
  }
  return true;
}

template <typename T>
bool Read(const Node& node, T& value) {
  if (node.is_null()) return true;
  if constexpr (std::is_same_v<T, CustomData>) {
    value.Json = node.dump();
    return true;
  } else if constexpr (std::is_same_v<T, bool>) {
    if (node.is_boolean()) value = node.get<bool>();
    return node.is_boolean();
  } else if constexpr (std::is_enum_v<T>) {
    std::underlying_type_t<T> number{};
    const bool isNumber = ReadNumber(node, number);
    value = static_cast<T>(number);
    return isNumber;
  } else if constexpr (std::is_arithmetic_v<T>) {
    return ReadNumber(node, value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    if (node.is_string()) value = node.get<std::string>();
    return node.is_string();
  } else if constexpr (Is<T, std::optional>) {
    return Read(node, value.emplace());
  } else if constexpr (Is<T, std::vector>) {
    if (!node.is_array()) return false;
    for (const auto& element : node) {
      if (!Read(element, value.emplace_back())) return false;
    }
    return true;
  } else if constexpr (Is<T, std::map>) {
    return ReadMap(node, value);
  } else {
    if (!node.is_object()) return false;
    const auto readField = [&node](std::string_view name, auto& field) {
      const auto member = node.find(name);
      return member == node.end() || Read(*member, field);
    };
    return [&]<size_t... Index>(std::index_sequence<Index...>) {
      return (readField(FieldName<T, Index>(), boost::pfr::get<Index>(value)) && ...);
    }
    (std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
  }
}

}  // namespace json

template <typename T>
std::string ToJson(const T& value) {
  // Replaces invalid UTF-8, which texts of users may contain.
  return json::Write(value).dump(-1, ' ', false, json::Node::error_handler_t::replace);
}

template <typename T>
std::optional<T> FromJson(std::string_view text, int mostLevels) {
  bool isTooDeep = false;
  const auto look = [&](int depth, json::Node::parse_event_t, const json::Node&) {
    isTooDeep |= depth > mostLevels;
    return !isTooDeep;
  };
  const auto node = json::Node::parse(text, look, false);
  T value{};
  if (isTooDeep || node.is_discarded() || node.is_null() || !json::Read(node, value)) return {};
  return value;
}

}  // namespace game::online::systems
