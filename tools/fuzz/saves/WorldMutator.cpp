#include "tools/fuzz/saves/WorldMutator.h"

#include <cstring>

namespace {

using engine::ComponentShape;
using engine::ComponentType;
using engine::ComponentTypes;
using engine::Entity;
using engine::FieldKind;
using engine::Record;

std::vector<ComponentType> typesIn(const engine::World& world) {
  auto types = ComponentTypes::All();
  std::erase_if(types, [&](ComponentType type) {
    engine::Filter withType;
    withType.All.Set(type);
    return world.Count(withType) == 0;
  });
  return types;
}

}  // namespace

/// Makes one random change. It first chooses a component type and then an entity with it, so that rare types are
/// changed as often as common ones.
void WorldMutator::Change(engine::World& world) {
  const auto types = typesIn(world);
  if (types.empty()) return;
  const ComponentType type = pick(types);
  engine::Filter withType;
  withType.All.Set(type);
  const Entity entity = pick(world.Entities(withType));
  const auto& info = ComponentTypes::Info(type);

  switch (draw(20)) {
    case 0:
      world.Destroy(entity);
      break;
    case 1:
      world.Remove(entity, type);
      break;
    case 2:
      world.Add(pick(world.Entities()), type);
      break;
    default:
      if (info.Shape == ComponentShape::Buffer) {
        changeBuffer(world, entity, type);
      } else if (info.Shape == ComponentShape::Record) {
        Record record = world.GetRecord(entity, type);
        changeField(world, record);
        world.PutRecord(entity, record);
      } else {
        world.Remove(entity, type);
      }
  }
}

void WorldMutator::changeBuffer(engine::World& world, Entity entity, ComponentType type) {
  auto elements = world.GetBufferRecords(entity, type);
  const int32_t way = draw(8);
  if (elements.empty() || way == 0) {
    elements.emplace_back(type);
  } else if (way == 1) {
    elements.erase(elements.begin() + draw(elements.size()));
  } else if (way == 2) {
    elements.push_back(pick(elements));
  } else if (way == 3) {
    elements.clear();
  } else {
    changeField(world, elements[draw(elements.size())]);
  }
  world.Remove(entity, type);
  world.Add(entity, type);
  world.AppendBufferRecords(entity, elements);
}

void WorldMutator::changeField(const engine::World& world, Record& record) {
  const engine::Field field = pick(ComponentTypes::Info(record.Type()).Fields);
  auto* place = static_cast<std::byte*>(record.Data()) + field.Offset;
  const auto change = [&](auto value, auto next) {
    std::memcpy(&value, place, sizeof(value));
    value = next(value);
    std::memcpy(place, &value, sizeof(value));
  };
  switch (field.Kind) {
    case FieldKind::Integer:
      return change(int32_t(), [&](int32_t number) { return otherNumber(number); });
    case FieldKind::Boolean:
      return change(false, [](bool truth) { return !truth; });
    case FieldKind::Byte:
      return change(uint8_t(), [&](uint8_t) { return static_cast<uint8_t>(random()); });
    case FieldKind::Entity:
      return change(Entity(), [&](Entity entity) { return otherEntity(world, entity); });
    case FieldKind::Text:
      return change(engine::Text64(), [](const engine::Text64&) { return engine::Text64("?"); });
    case FieldKind::Type:
      return change(ComponentType(), [&](ComponentType) { return pick(ComponentTypes::All()); });
  }
}

int32_t WorldMutator::otherNumber(int32_t number) {
  constexpr int32_t Far[] = {INT32_MIN, -1'000'000, -1, 0, 64, 128, 1000, 9999, 1'000'000, INT32_MAX};
  switch (draw(4)) {
    case 0:
      return Far[draw(std::size(Far))];
    case 1:
      return static_cast<int32_t>(static_cast<uint32_t>(number) ^ (1U << draw(8)));
    case 2:
      return static_cast<int32_t>(static_cast<uint32_t>(number) + static_cast<uint32_t>(draw(5)) - 2);
    default:
      return draw(36);
  }
}

Entity WorldMutator::otherEntity(const engine::World& world, Entity entity) {
  if (draw(8) == 0) return {};
  if (draw(8) == 0) return {entity.Index, entity.Version + 1};
  return pick(world.Entities());
}
