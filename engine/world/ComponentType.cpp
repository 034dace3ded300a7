/*
 * Keeps the one registry of component types and uses it to describe values. A type's Id is its
 * index in `infos`, and append enters the info and the name together after its checks, so a
 * refused type leaves no trace. Values are handled as raw bytes, which the kind and offset of each
 * Field make readable. Nothing is locked here, so registration must be over before other threads
 * look up types.
 */
#include "engine/world/ComponentType.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <unordered_map>

namespace engine {
namespace {

struct Registry {
  // The entry at 0 stands for "no type", so registered types begin at 1.
  std::vector<ComponentInfo> infos{{"", ComponentShape::Tag, 0, {}, false}};
  std::unordered_map<std::string, ComponentType> byName;
};

// Created at the first call, so that initialisers in other files can register types in whatever
// order they run.
Registry& registry() {
  static Registry instance;
  return instance;
}

template <typename T>
T read(const void* value, int32_t offset) {
  T result;
  // Copied rather than cast, as the bytes needn't be aligned for a T.
  std::memcpy(&result, static_cast<const char*>(value) + offset, sizeof(T));
  return result;
}

std::string describeField(Field field, const void* value) {
  switch (field.Kind) {
    case FieldKind::Integer:
      return fmt::format("{}", read<int32_t>(value, field.Offset));
    case FieldKind::Boolean:
      return read<bool>(value, field.Offset) ? "true" : "false";
    case FieldKind::Byte:
      return fmt::format("{}", read<uint8_t>(value, field.Offset));
    case FieldKind::Text:
      return fmt::format("\"{}\"", read<Text64>(value, field.Offset).View());
    case FieldKind::Type:
      return ComponentTypes::Info(read<ComponentType>(value, field.Offset)).Name;
    case FieldKind::Entity:
      // Continues below the switch, which gives index and version, for example (12:3).
      break;
  }
  const auto entity = read<Entity>(value, field.Offset);
  return fmt::format("({}:{})", entity.Index, entity.Version);
}

// Called field by field, because the padding between fields may hold anything.
bool isZero(Field field, const void* value) {
  const auto* bytes = static_cast<const char*>(value) + field.Offset;
  return std::all_of(bytes, bytes + SizeOf(field.Kind), [](char byte) { return byte == 0; });
}

}  // namespace

int32_t SizeOf(FieldKind kind) {
  switch (kind) {
    case FieldKind::Integer:
      return sizeof(int32_t);
    case FieldKind::Boolean:
      return sizeof(bool);
    case FieldKind::Byte:
      return sizeof(uint8_t);
    case FieldKind::Entity:
      return sizeof(Entity);
    case FieldKind::Text:
      return sizeof(Text64);
    case FieldKind::Type:
      return sizeof(ComponentType);
  }
  return 0;
}

ComponentType ComponentTypes::append(std::string_view name, ComponentShape shape, int32_t size,
                                     std::vector<Field> fields, const void* sample) {
  auto& [infos, byName] = registry();
  if (byName.contains(std::string(name))) throw WorldError(fmt::format("two component types are named {}", name));
  // The entry at 0 counts, too: with a Capacity of 384, the last possible Id is 383.
  if (infos.size() >= Capacity) throw WorldError("there are more component types than a world can hold");
  // The sample is a T{}, so a record whose member has a default such as 1 is refused here.
  if (std::ranges::any_of(fields, [&](Field field) { return !isZero(field, sample); })) {
    throw WorldError(fmt::format("a new {} must be all zeros", name));
  }

  const ComponentType type{static_cast<int32_t>(infos.size())};
  // Must be found out before `fields` is moved away in the next statement.
  const bool holdsEntities = std::ranges::any_of(fields, [](Field f) { return f.Kind == FieldKind::Entity; });
  infos.push_back({std::string(name), shape, size, std::move(fields), holdsEntities});
  byName.emplace(name, type);
  return type;
}

void ComponentTypes::throwUnregistered(const char* name) {
  throw WorldError(fmt::format("the component type {} is not registered", name));
}

// An unknown name gives "no type", which tests as false, whereas Of throws for an unregistered
// type.
ComponentType ComponentTypes::Find(std::string_view name) {
  const auto& byName = registry().byName;
  const auto found = byName.find(std::string(name));
  return found == byName.end() ? ComponentType{} : found->second;
}

const ComponentInfo& ComponentTypes::Info(ComponentType type) {
  // An unknown Id throws std::out_of_range, even a negative one, which turns into a huge index. A
  // later registration may move the infos and invalidate the reference.
  return registry().infos.at(type.Id);
}

std::vector<ComponentType> ComponentTypes::All() {
  std::vector<ComponentType> types;
  for (size_t id = 1; id < registry().infos.size(); ++id) types.push_back({static_cast<int32_t>(id)});
  return types;
}

std::string Describe(ComponentType type, const void* value) {
  const auto& info = ComponentTypes::Info(type);
  std::string values;
  for (const Field field : info.Fields) {
    if (!values.empty()) values += ", ";
    values += describeField(field, value);
  }
  // A tag has no fields and gives only its name. The doubled braces print one each: a Door with
  // the values 3 and true gives "Door {3, true}".
  return values.empty() ? info.Name : fmt::format("{} {{{}}}", info.Name, values);
}

}  // namespace engine
