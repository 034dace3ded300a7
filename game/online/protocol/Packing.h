#pragma once

#include <boost/pfr.hpp>
#include <concepts>
#include <cstring>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/world/Bytes.h"
#include "game/online/protocol/Value.h"

// Packs the records of this folder into bytes, for the network and for storage: field by field, in their order. Each
// record begins with its length, so that older and newer programs understand each other: new fields and new members of
// variants have to come last, and a program skips fields that it doesn't know.

namespace game::online {

using engine::BytesError;

struct Added;

/// Packs a value into bytes. Throws a BytesError if the value has too many elements or is nested too deeply, so that
/// Unpack would refuse the result.
template <typename T>
std::string Pack(const T& value);

/// The highest number of elements that all lists and maps of a message may have together. Without this limit, a short
/// message could fill the memory.
constexpr size_t MostElements = 100'000;

/// Unpacks a value of type T. Throws a BytesError if the bytes are invalid, so they may come from anywhere.
template <typename T>
T Unpack(std::string_view bytes, size_t mostElements = MostElements);

namespace packing {

template <typename T, template <typename...> typename Template>
constexpr bool Is = false;
template <template <typename...> typename Template, typename... Ts>
constexpr bool Is<Template<Ts...>, Template> = true;

class Limits {
public:
  explicit Limits(size_t elements = MostElements) : elements(elements) {}

  void Take(size_t count) {
    if (count > elements) throw BytesError("too many elements");
    elements -= count;
  }
  void GoDown() {
    if (depth == 0) throw BytesError("too deep");
    --depth;
  }
  void GoUp() { ++depth; }

private:
  size_t elements;
  int32_t depth = 32;
};

/// Writes a record: calls `write` for each field, and writes the size of all fields together in front of them.
template <typename T, typename WriteField>
void WriteFields(engine::ByteWriter& writer, const T& record, WriteField write) {
  const size_t start = writer.Bytes.size();
  writer.Integer(0);
  boost::pfr::for_each_field(record, write);
  const auto size = static_cast<int32_t>(writer.Bytes.size() - start - sizeof(int32_t));
  std::memcpy(writer.Bytes.data() + start, &size, sizeof(size));
}

/// Reads a record that WriteFields has written: calls `read` for each field, until the bytes of the record end.
template <typename T, typename ReadField>
void ReadFields(engine::ByteReader& reader, T& record, ReadField read) {
  engine::ByteReader fields(reader.Text());
  boost::pfr::for_each_field(record, [&](auto& field) {
    if (!fields.AtEnd()) read(fields, field);
  });
}

template <typename T>
void Write(engine::ByteWriter& writer, const T& value, Limits& limits) {
  if constexpr (std::is_same_v<T, std::monostate>) {
  } else if constexpr (std::is_same_v<T, Value>) {
    limits.GoDown();
    Write(writer, static_cast<const AnyValue&>(value), limits);
    limits.GoUp();
  } else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, uint8_t>) {
    writer.Bytes += static_cast<char>(value);
  } else if constexpr (std::is_same_v<T, int64_t>) {
    writer.Integer(static_cast<int32_t>(value));
    writer.Integer(static_cast<int32_t>(value >> 32));
  } else if constexpr (std::is_enum_v<T> || std::is_same_v<T, int32_t>) {
    writer.Integer(static_cast<int32_t>(value));
  } else if constexpr (std::is_same_v<T, std::string>) {
    writer.Text(value);
  } else if constexpr (Is<T, std::vector> || Is<T, std::map>) {
    limits.Take(value.size());
    writer.Integer(static_cast<int32_t>(value.size()));
    for (const auto& element : value) Write(writer, element, limits);
  } else if constexpr (Is<T, std::pair>) {
    Write(writer, value.first, limits);
    Write(writer, value.second, limits);
  } else if constexpr (Is<T, std::optional>) {
    Write(writer, value.has_value(), limits);
    if (value) Write(writer, *value, limits);
  } else if constexpr (Is<T, std::variant>) {
    writer.Bytes += static_cast<char>(value.index());
    std::visit([&](const auto& held) { Write(writer, held, limits); }, value);
  } else {
    WriteFields(writer, value, [&](const auto& field) { Write(writer, field, limits); });
  }
}

template <typename T>
void Read(engine::ByteReader& reader, T& value, Limits& limits);

/// The index of the first `Added` in a variant, or the number of members if there is none.
template <typename T, size_t Index = 0>
consteval size_t PlaceOfAdded() {
  if constexpr (Index == std::variant_size_v<T>) {
    return Index;
  } else if constexpr (std::is_same_v<std::variant_alternative_t<Index, T>, Added>) {
    return Index;
  } else {
    return PlaceOfAdded<T, Index + 1>();
  }
}

template <typename T, size_t Index = 0>
void ReadMember(engine::ByteReader& reader, T& value, size_t index, Limits& limits) {
  if constexpr (Index == std::variant_size_v<T>) {
    // The index belongs to a type that only newer programs have.
    if constexpr (PlaceOfAdded<T>() == Index) throw BytesError("a kind that is not known here");
    if constexpr (PlaceOfAdded<T>() < Index) Read(reader, value.template emplace<PlaceOfAdded<T>()>(), limits);
  } else if (index == Index) {
    Read(reader, value.template emplace<Index>(), limits);
  } else {
    ReadMember<T, Index + 1>(reader, value, index, limits);
  }
}

template <typename T>
void Read(engine::ByteReader& reader, T& value, Limits& limits) {
  if constexpr (std::is_same_v<T, std::monostate>) {
  } else if constexpr (std::is_same_v<T, Value>) {
    limits.GoDown();
    Read(reader, static_cast<AnyValue&>(value), limits);
    limits.GoUp();
  } else if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, uint8_t>) {
    value = static_cast<T>(reader.Take(1)[0]);
  } else if constexpr (std::is_same_v<T, int64_t>) {
    const auto low = static_cast<uint32_t>(reader.Integer());
    value = static_cast<int64_t>(static_cast<uint64_t>(reader.Integer()) << 32 | low);
  } else if constexpr (std::is_enum_v<T> || std::is_same_v<T, int32_t>) {
    value = static_cast<T>(reader.Integer());
  } else if constexpr (std::is_same_v<T, std::string>) {
    value = reader.Text();
  } else if constexpr (Is<T, std::vector> || Is<T, std::map>) {
    const int32_t count = reader.Count(1);
    limits.Take(static_cast<size_t>(count));
    for (int32_t i = 0; i < count; ++i) {
      if constexpr (Is<T, std::vector>) {
        Read(reader, value.emplace_back(), limits);
      } else {
        std::pair<typename T::key_type, typename T::mapped_type> element;
        Read(reader, element, limits);
        value.insert(std::move(element));
      }
    }
  } else if constexpr (Is<T, std::pair>) {
    Read(reader, value.first, limits);
    Read(reader, value.second, limits);
  } else if constexpr (Is<T, std::optional>) {
    bool held = false;
    Read(reader, held, limits);
    if (held) Read(reader, value.emplace(), limits);
  } else if constexpr (Is<T, std::variant>) {
    ReadMember(reader, value, static_cast<uint8_t>(reader.Take(1)[0]), limits);
  } else {
    ReadFields(reader, value, [&limits](engine::ByteReader& fields, auto& field) { Read(fields, field, limits); });
  }
}

}  // namespace packing

template <typename T>
std::string Pack(const T& value) {
  engine::ByteWriter writer;
  packing::Limits limits;
  packing::Write(writer, value, limits);
  return std::move(writer.Bytes);
}

template <typename T>
T Unpack(std::string_view bytes, size_t mostElements) {
  engine::ByteReader reader(bytes);
  packing::Limits limits(mostElements);
  T value{};
  packing::Read(reader, value, limits);
  if (!reader.AtEnd()) throw BytesError("more than one message");
  return value;
}

}  // namespace game::online
