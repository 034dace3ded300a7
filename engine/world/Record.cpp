/*
 * Handles a component whose type is known only at run time by walking the fields registered for
 * it, so that its entities can be read or replaced and its value compared.
 */
#include "engine/world/Record.h"

namespace engine {

Record::Record(ComponentType type) : type(type) {
  const auto& info = ComponentTypes::Info(type);
  if (info.Size > static_cast<int32_t>(Capacity)) throw WorldError(info.Name + " is too large for a record");
}

// The delegated constructor has already thrown if the size exceeds Capacity, so the copy stays
// within bytes.
Record::Record(ComponentType type, const void* value) : Record(type) {
  if (const int32_t size = ComponentTypes::Info(type).Size; size > 0) std::memcpy(bytes.data(), value, size);
}

std::vector<Entity> Record::Entities() const {
  std::vector<Entity> entities;
  // Shares the walk of Remap; each entity is handed back as it came, so the bytes keep their
  // values.
  const_cast<Record*>(this)->Remap([&](Entity entity) {
    entities.push_back(entity);
    return entity;
  });
  return entities;
}

void Record::Remap(const std::function<Entity(Entity)>& remap) {
  const auto& info = ComponentTypes::Info(type);
  if (!info.HoldsEntities) return;
  for (const Field field : info.Fields) {
    if (field.Kind != FieldKind::Entity) continue;
    Entity entity;
    std::memcpy(&entity, bytes.data() + field.Offset, sizeof(Entity));
    entity = remap(entity);
    std::memcpy(bytes.data() + field.Offset, &entity, sizeof(Entity));
  }
}

bool operator==(const Record& left, const Record& right) {
  if (left.type != right.type) return false;
  // Goes field by field, so padding between fields cannot make equal values differ.
  for (const Field field : ComponentTypes::Info(left.type).Fields) {
    if (std::memcmp(left.bytes.data() + field.Offset, right.bytes.data() + field.Offset, SizeOf(field.Kind)) != 0) {
      return false;
    }
  }
  return true;
}

}  // namespace engine
