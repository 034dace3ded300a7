/*
 * Chooses at compile time, by the type of a field, how its value is written, read, named and
 * described. FieldsOf puts these templates into the table of a RecordClass, through which
 * WriteRecord, RecordReader and Describe reach them; Owned values lead back to those functions.
 * WriteValue and ReadValue have to treat each type alike, because the bytes hold no types. A new
 * kind of value therefore needs a matching branch in both.
 */
#pragma once

#include <fmt/format.h>

#include <bit>
#include <boost/pfr/core.hpp>
#include <optional>

#include "engine/storage/TypeNames.h"
#include "game/foundation/EnumNames.h"
#include "kit/framework/records/Owned.h"
#include "kit/framework/records/RecordClass.h"

// Writes, reads and describes the values of fields: numbers, bools, enumerations, texts, classes, records, lists of all
// these, and plain structs.

namespace game {

template <typename T>
inline constexpr bool IsOwned = false;
template <typename T>
inline constexpr bool IsOwned<Owned<T>> = true;
template <typename T>
inline constexpr bool IsOptional = false;
template <typename T>
inline constexpr bool IsOptional<std::optional<T>> = true;
template <typename T>
inline constexpr bool IsList = false;
template <typename T>
inline constexpr bool IsList<std::vector<T>> = true;

/// A type with a list as its member List, such as DozezList_core.
template <typename T>
concept HoldsList = requires(T value) {
  value.List;
};
// Values of these types travel as one int32_t. Unsigned 32-bit numbers survive the cast there and
// back: 4294967295 is written as -1.
template <typename T>
concept IsPlainNumber = (std::integral<T> && sizeof(T) <= sizeof(int32_t)) || std::is_enum_v<T>;

template <typename T>
void WriteValue(engine::ByteWriter& out, const T& value) {
  if constexpr (IsPlainNumber<T>) {
    out.Integer(static_cast<int32_t>(value));
  } else if constexpr (std::same_as<T, float>) {
    // The bits are kept, not a rounded text, so a float comes back exactly.
    out.Integer(std::bit_cast<int32_t>(value));
  } else if constexpr (std::same_as<T, std::string>) {
    out.Text(value);
  } else if constexpr (std::same_as<T, const RecordClass*>) {
    out.Text(value ? std::string_view(value->Name) : "");
  } else if constexpr (IsOwned<T>) {
    WriteRecord(out, value.get());
  } else if constexpr (IsOptional<T>) {
    // A flag comes first, and the value follows only if there is one.
    WriteValue(out, value.has_value());
    if (value) WriteValue(out, *value);
  } else if constexpr (IsList<T>) {
    // The cast is needed because size_t can be wider than IsPlainNumber permits.
    WriteValue(out, static_cast<int32_t>(value.size()));
    for (const auto& element : value) WriteValue(out, element);
  } else if constexpr (HoldsList<T>) {
    // A type with a member List is written as that list alone. Further members of such a type
    // would not be saved.
    WriteValue(out, value.List);
  } else {
    // Boost.PFR visits the members of an aggregate in the order of their declaration, so
    // reordering them changes the format.
    boost::pfr::for_each_field(value, [&](const auto& member) { WriteValue(out, member); });
  }
}

template <typename T>
void ReadValue(RecordReader& in, T& value) {
  if constexpr (std::same_as<T, bool>) {
    value = in.Integer() != 0;
  } else if constexpr (IsPlainNumber<T>) {
    value = static_cast<T>(in.Integer());
  } else if constexpr (std::same_as<T, float>) {
    value = std::bit_cast<float>(in.Integer());
  } else if constexpr (std::same_as<T, std::string>) {
    value = in.Text();
  } else if constexpr (std::same_as<T, const RecordClass*>) {
    value = in.Class();
  } else if constexpr (IsOwned<T>) {
    using Record = typename T::Record;
    auto record = in.Record();
    // The text may name any listed class, and the static_cast below is valid only after this
    // check. A null record passes and leaves the pointer empty.
    if (record && !dynamic_cast<Record*>(record.get())) throw engine::BytesError("a record in it has no place there");
    value = std::unique_ptr<Record>(static_cast<Record*>(record.release()));
  } else if constexpr (IsOptional<T>) {
    bool isThere = false;
    ReadValue(in, isThere);
    value.reset();
    // The value is created empty and then filled in place, so its type needs a constructor without
    // arguments.
    if (isThere) ReadValue(in, value.emplace());
  } else if constexpr (IsList<T>) {
    value.clear();
    for (int32_t left = in.Count(sizeof(int32_t)); left > 0; --left) {
      ReadValue(in, value.emplace_back());
      if constexpr (IsOwned<typename T::value_type>) {
        // Lists of records are read only without null elements, so code that goes through a loaded
        // list finds a record behind each pointer.
        if (!value.back()) throw engine::BytesError("a list in it has a gap");
      }
    }
  } else if constexpr (HoldsList<T>) {
    ReadValue(in, value.List);
  } else {
    boost::pfr::for_each_field(value, [&](auto& member) { ReadValue(in, member); });
  }
}

template <typename T>
std::string TypeNameOf() {
  if constexpr (std::same_as<T, std::string>) {
    return "string";
  } else if constexpr (std::same_as<T, const RecordClass*>) {
    return "class";
  } else if constexpr (IsOwned<T>) {
    // This is the declared class of the pointer; the record in it may be of a derived one.
    return engine::NameOf(typeid(typename T::Record));
  } else if constexpr (IsList<T>) {
    // The name is built from the inside out: a vector of Owned<Component_core> becomes List<>
    // around the name of Component_core.
    return fmt::format("List<{}>", TypeNameOf<typename T::value_type>());
  } else if constexpr (HoldsList<T>) {
    return TypeNameOf<decltype(T::List)>();
  } else {
    return engine::NameOf(typeid(T));
  }
}

template <typename T>
std::string DescribeValue(const T& value, bool ignoreLists, int depth) {
  if constexpr (std::same_as<T, std::string>) {
    return value;
  } else if constexpr (std::same_as<T, const RecordClass*>) {
    return value ? value->Name : "ERROR: Full_name not found";
  } else if constexpr (std::is_enum_v<T>) {
    const auto name = NameOf(value);
    // A number that has no named member is shown as the number itself.
    return name.empty() ? std::to_string(static_cast<int32_t>(value)) : std::string(name);
  } else if constexpr (IsOwned<T>) {
    return value ? Describe(*value, ignoreLists, depth - 1) : "NULL";
  } else if constexpr (IsList<T>) {
    if (ignoreLists) return TypeNameOf<T>();
    std::string text;
    for (const auto& element : value) {
      if (!text.empty()) text += ", ";
      // Lists are written out on this path, so ignoreLists is false for the elements as well. The
      // list itself uses up no depth; only an Owned element does.
      text += DescribeValue(element, false, depth);
    }
    return fmt::format("{{{}}}", text);
  } else if constexpr (HoldsList<T>) {
    return DescribeValue(value.List, ignoreLists, depth);
  } else if constexpr (std::is_arithmetic_v<T>) {
    return fmt::format("{}", value);
  } else {
    // Optionals and plain structs end up here and show their type, not their contents.
    return TypeNameOf<T>();
  }
}

}  // namespace game
