#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <span>

#include "engine/world/ComponentType.h"

namespace engine {

/// The value of one component of any registered type. Empty if it has no type.
class Record {
public:
  static constexpr size_t Capacity = 128;

  Record() = default;
  /// A record of this type, in which all fields are zero.
  explicit Record(ComponentType type);
  Record(ComponentType type, const void* value);

  template <typename T>
  static Record Of(const T& value) {
    return Record(ComponentTypes::Of<T>(), &value);
  }

  ComponentType Type() const { return type; }
  const void* Data() const { return bytes.data(); }
  void* Data() { return bytes.data(); }

  template <typename T>
  bool Is() const {
    return type && type == ComponentTypes::Of<T>();
  }

  /// The value as a T. Throws a WorldError if the record is of another type.
  template <typename T>
  T As() const {
    if (!Is<T>()) throw WorldError("the record is of another type");
    T value{};
    if constexpr (!std::is_empty_v<T>) std::memcpy(&value, bytes.data(), sizeof(T));
    return value;
  }

  /// All entities that the record refers to, in the order of its fields, including null ones.
  std::vector<Entity> Entities() const;
  /// Replaces each entity that the record refers to by what `remap` returns for it.
  void Remap(const std::function<Entity(Entity)>& remap);

  friend bool operator==(const Record& left, const Record& right);

private:
  ComponentType type;
  alignas(8) std::array<std::byte, Capacity> bytes{};
};

}  // namespace engine
