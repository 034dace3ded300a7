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

/// A value that keeps its type on its way: 1 as an int32 is not 1 as an int64. The empty one stands for no value.
struct Value : AnyValue {
  using AnyValue::AnyValue;

  /// Enumerations travel as int32.
  template <typename T>
  requires std::is_enum_v<T> Value(T value) : AnyValue(static_cast<int32_t>(value)) {}

  bool IsNull() const { return index() == 0; }

  /// The value as a T; the given one where it is of another type.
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

/// What stands under a key; null where it is missing.
const Value& Find(const Dictionary& values, std::string_view key);

/// What stands under a key; the given one where it is missing or of another type.
template <typename T>
T Read(const Dictionary& values, std::string_view key, T missing = {}) {
  return Find(values, key).As<T>(std::move(missing));
}

/// Takes over each value; null removes its key.
void Merge(Dictionary& values, const Dictionary& changes);

}  // namespace game::online
