#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace game::online {

struct Bytes {
  std::string Data;
  friend bool operator==(const Bytes&, const Bytes&) = default;
};

struct Value;
using Array = std::vector<Value>;
using Dictionary = std::map<std::string, Value, std::less<>>;
using AnyValue = std::variant<std::monostate, bool, int32_t, int64_t, std::string, Bytes, Array, Dictionary>;

/// A value in the properties of a room, in a WebCall or in a message. An empty value is null. The type of a value is
/// sent with it: the number 1 as an int32 doesn't equal the number 1 as an int64.
struct Value : AnyValue {
  using AnyValue::AnyValue;

  /// Makes a value of an enumeration, which is stored as an int32.
  template <typename T>
  requires std::is_enum_v<T> Value(T value) : AnyValue(static_cast<int32_t>(value)) {}

  bool IsNull() const { return index() == 0; }

  /// The value as a T, or `missing` if it has another type.
  template <typename T>
  T As(T missing = {}) const {
    if constexpr (std::is_enum_v<T>) {
      return static_cast<T>(As<int32_t>(static_cast<int32_t>(missing)));
    } else {
      const auto* value = std::get_if<T>(static_cast<const AnyValue*>(this));
      return value ? *value : missing;
    }
  }
};

/// The value of a key; null if the key is missing.
const Value& Find(const Dictionary& values, std::string_view key);

/// The value of a key as a T, or `missing` if there is none or it has another type.
template <typename T>
T Read(const Dictionary& values, std::string_view key, T missing = {}) {
  return Find(values, key).As<T>(std::move(missing));
}

/// Writes all entries of `changes` into `values`. If an entry is null, its key is removed from `values`.
void Merge(Dictionary& values, const Dictionary& changes);

}  // namespace game::online
