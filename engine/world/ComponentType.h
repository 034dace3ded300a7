#pragma once

#include <boost/pfr/core.hpp>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/world/Entity.h"
#include "engine/world/Text64.h"

namespace engine {

/// A component type as a value. The default one is "no type".
struct ComponentType {
  int32_t Id = 0;

  friend bool operator==(ComponentType, ComponentType) = default;
  explicit operator bool() const { return Id != 0; }
};

/// Thrown when a world is used wrongly, for example when a component is read that the entity doesn't have.
struct WorldError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

enum class FieldKind { Integer, Boolean, Byte, Entity, Text, Type };

int32_t SizeOf(FieldKind kind);

/// One plain value inside a component. The fields of nested records are listed one by one.
struct Field {
  FieldKind Kind;
  int32_t Offset;
};

enum class ComponentShape { Tag, Record, Buffer };

struct ComponentInfo {
  std::string Name;
  ComponentShape Shape;
  int32_t Size;
  std::vector<Field> Fields;
  bool HoldsEntities;
};

/// The registry of all component types, in the order of their registration. The registry must be complete before the
/// first thread starts.
class ComponentTypes {
public:
  static constexpr int Capacity = 384;

  /// Registers a tag (a type without fields) or a record under its full name. Registering a type again does nothing.
  template <typename T>
  static void Component(std::string_view name) {
    add<T>(name, std::is_empty_v<T> ? ComponentShape::Tag : ComponentShape::Record);
  }

  /// Registers the element of a buffer under its full name.
  template <typename T>
  static void BufferElement(std::string_view name) {
    static_assert(!std::is_empty_v<T>, "an element of a buffer has fields");
    add<T>(name, ComponentShape::Buffer);
  }

  /// The component type of T. Throws a WorldError if T isn't registered.
  template <typename T>
  static ComponentType Of() {
    if (!slot<T>) throwUnregistered(typeid(T).name());
    return slot<T>;
  }

  static ComponentType Find(std::string_view name);
  static const ComponentInfo& Info(ComponentType type);
  /// All registered types, in order.
  static std::vector<ComponentType> All();

private:
  template <typename T>
  static inline ComponentType slot;

  template <typename T>
  static void add(std::string_view name, ComponentShape shape) {
    static_assert(std::is_trivially_copyable_v<T>, "components are plain records");
    if (slot<T>) return;
    std::vector<Field> fields;
    if constexpr (!std::is_empty_v<T>) describe<T>(fields, 0);
    const T sample{};
    slot<T> = append(name, shape, std::is_empty_v<T> ? 0 : sizeof(T), std::move(fields), &sample);
  }

  template <typename T>
  static void describe(std::vector<Field>& fields, int32_t offset) {
    if constexpr (std::is_same_v<T, int32_t>) {
      fields.push_back({FieldKind::Integer, offset});
    } else if constexpr (std::is_enum_v<T>) {
      static_assert(sizeof(T) == sizeof(int32_t), "enumerations of components are 32 bits wide");
      fields.push_back({FieldKind::Integer, offset});
    } else if constexpr (std::is_same_v<T, bool>) {
      fields.push_back({FieldKind::Boolean, offset});
    } else if constexpr (std::is_same_v<T, uint8_t>) {
      fields.push_back({FieldKind::Byte, offset});
    } else if constexpr (std::is_same_v<T, Entity>) {
      fields.push_back({FieldKind::Entity, offset});
    } else if constexpr (std::is_same_v<T, Text64>) {
      fields.push_back({FieldKind::Text, offset});
    } else if constexpr (std::is_same_v<T, ComponentType>) {
      fields.push_back({FieldKind::Type, offset});
    } else {
      static_assert(std::is_aggregate_v<T>, "this kind of field cannot be saved");
      const T record{};
      const auto* start = reinterpret_cast<const char*>(&record);
      boost::pfr::for_each_field(record, [&]<typename Member>(const Member& member) {
        const auto distance = reinterpret_cast<const char*>(&member) - start;
        describe<Member>(fields, offset + static_cast<int32_t>(distance));
      });
    }
  }

  [[noreturn]] static void throwUnregistered(const char* name);
  static ComponentType append(std::string_view name, ComponentShape shape, int32_t size, std::vector<Field> fields,
                              const void* sample);
};

/// The text of a component's values, for logs.
std::string Describe(ComponentType type, const void* value);

}  // namespace engine

template <>
struct std::hash<engine::ComponentType> {
  size_t operator()(engine::ComponentType type) const { return static_cast<size_t>(type.Id); }
};
