/*
 * Ties entity slots, component pools and systems together. The signature in a slot and the pools
 * must always agree, so Add, Remove and Destroy change both. Queries take candidates from a pool
 * or from all slots and test them by signature. The version of a slot tells handles to a reused
 * index apart, while its serial gives the order of creation.
 */
#include "engine/world/World.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine {

// The list has a place for each possible type from the start, so a type's Id is its index; the
// pools themselves are made on first use.
World::World(std::string name) : name(std::move(name)), pools(ComponentTypes::Capacity) {}

// Destroys the systems last to first, while entities and pools still exist. The vector's own
// destructor promises no order.
World::~World() {
  while (!systems.empty()) systems.pop_back();
}

// Versions, free indices and the last serial go along, so handles work in both worlds and both
// would give the next new entity the same handle.
std::unique_ptr<World> World::Copy(std::string copyName) const {
  auto copy = std::make_unique<World>(std::move(copyName));
  copy->entities = entities;
  copy->freeIndices = freeIndices;
  copy->lastSerial = lastSerial;
  for (size_t i = 0; i < pools.size(); ++i) {
    if (pools[i]) copy->pools[i] = std::make_unique<Pool>(*pools[i]);
  }
  return copy;
}

Entity World::Create(std::span<const ComponentType> types) {
  int32_t index = static_cast<int32_t>(entities.size());
  if (freeIndices.empty()) {
    entities.emplace_back();
  } else {
    index = freeIndices.back();
    freeIndices.pop_back();
  }
  auto& slot = entities[index];
  // Add asks Exists, which needs a serial other than 0, so this comes before the components are
  // added.
  slot.Serial = ++lastSerial;
  // A fresh slot has version 0, which would make a null handle. A reused slot keeps the version
  // that Destroy gave it.
  slot.Version = std::max(slot.Version, 1);
  const Entity entity = handle(index);
  for (const ComponentType type : types) Add(entity, type);
  return entity;
}

void World::Destroy(Entity entity) {
  if (!Exists(entity)) return;
  auto& slot = entities[entity.Index];
  slot.Components.ForEach([&](ComponentType type) { pools[type.Id]->Remove(entity.Index); });
  slot.Components = {};
  slot.Serial = 0;
  // Old handles stop matching here: after (3:1) is destroyed, index 3 comes back as (3:2). The
  // count wraps to 1, because 0 means null.
  slot.Version = slot.Version == INT32_MAX ? 1 : slot.Version + 1;
  freeIndices.push_back(entity.Index);
}

bool World::Add(Entity entity, ComponentType type) {
  if (!type || !Exists(entity) || signature(entity).Has(type)) return false;
  entities[entity.Index].Components.Set(type);
  pool(type).Add(entity.Index);
  return true;
}

bool World::Remove(Entity entity, ComponentType type) {
  if (!Has(entity, type)) return false;
  entities[entity.Index].Components.Clear(type);
  pools[type.Id]->Remove(entity.Index);
  return true;
}

Pool& World::pool(ComponentType type) {
  auto& found = pools[type.Id];
  if (!found) {
    const auto& info = ComponentTypes::Info(type);
    found = std::make_unique<Pool>(info.Shape, info.Size);
  }
  return *found;
}

// The pointer allows changes although the method is const; its const callers, Get and GetRecord,
// only read through it.
std::byte* World::value(Entity entity, ComponentType type) const {
  if (!Has(entity, type) || ComponentTypes::Info(type).Shape == ComponentShape::Buffer) {
    throw WorldError(fmt::format("entity ({}:{}) has no component \"{}\"", entity.Index, entity.Version,
                                 ComponentTypes::Info(type).Name));
  }
  return pools[type.Id]->Value(entity.Index);
}

Pool& World::bufferPool(Entity entity, ComponentType type) const {
  if (!Has(entity, type) || ComponentTypes::Info(type).Shape != ComponentShape::Buffer) {
    throw WorldError(fmt::format("entity ({}:{}) has no buffer \"{}\"", entity.Index, entity.Version,
                                 ComponentTypes::Info(type).Name));
  }
  return *pools[type.Id];
}

Record World::GetRecord(Entity entity, ComponentType type) const {
  return Record(type, value(entity, type));
}

bool World::PutRecord(Entity entity, const Record& record) {
  // For a dead entity Add returns false and value then throws, so a returned false means that a
  // present component was overwritten.
  const bool added = Add(entity, record.Type());
  std::byte* place = value(entity, record.Type());
  if (const int32_t size = ComponentTypes::Info(record.Type()).Size; size > 0) std::memcpy(place, record.Data(), size);
  return added;
}

std::vector<Record> World::GetBufferRecords(Entity entity, ComponentType type) const {
  const auto& bytes = *bufferPool(entity, type).Buffer(entity.Index);
  std::vector<Record> records;
  const auto size = static_cast<size_t>(ComponentTypes::Info(type).Size);
  for (size_t at = 0; at < bytes.size(); at += size) records.emplace_back(type, bytes.data() + at);
  return records;
}

bool World::AppendBufferRecords(Entity entity, std::span<const Record> records) {
  // The type comes from the first record, so without records there is no buffer to add.
  if (records.empty()) return false;
  const ComponentType type = records.front().Type();
  const bool added = Add(entity, type);
  auto& bytes = *bufferPool(entity, type).Buffer(entity.Index);
  for (const Record& record : records) {
    if (record.Type() != type) throw WorldError("one buffer holds elements of one type");
    const auto* data = static_cast<const std::byte*>(record.Data());
    bytes.insert(bytes.end(), data, data + ComponentTypes::Info(type).Size);
  }
  return added;
}

/// Visits the entities of the smallest pool that contains all matches, and calls `visit` for each match.
template <typename Visitor>
void World::forEachMatch(const Filter& filter, Visitor visit) const {
  const auto visitIfMatch = [&](int32_t index) {
    const auto& slot = entities[index];
    // Pools hold only living entities; the serial test matters for the walk over all slots, where
    // free ones have an empty signature that an empty filter would match.
    if (slot.Serial != 0 && filter.Matches(slot.Components)) visit(index);
  };

  if (filter.All.Empty()) {
    for (int32_t index = 0; index < static_cast<int32_t>(entities.size()); ++index) visitIfMatch(index);
    return;
  }
  const Pool* smallest = nullptr;
  bool impossible = false;
  // A match has every type in All, so any one of their pools holds all matches. With 1000 entities
  // in one pool and 10 in another, only 10 are tested. A type without a pool was never added, so
  // nothing can match.
  filter.All.ForEach([&](ComponentType type) {
    const Pool* candidate = pools[type.Id].get();
    if (!candidate) {
      impossible = true;
    } else if (!smallest || candidate->Entities().size() < smallest->Entities().size()) {
      smallest = candidate;
    }
  });
  if (impossible) return;
  for (const int32_t index : smallest->Entities()) visitIfMatch(index);
}

std::vector<Entity> World::Entities(const Filter& filter) const {
  std::vector<Entity> found;
  forEachMatch(filter, [&](int32_t index) { found.push_back(handle(index)); });
  const auto serial = [this](Entity entity) { return entities[entity.Index].Serial; };
  // Pools lose the order of creation through removals, and slots through reused indices. Serials
  // are unique, so the order is fully determined.
  if (!std::ranges::is_sorted(found, {}, serial)) std::ranges::sort(found, {}, serial);
  return found;
}

int32_t World::Count(const Filter& filter) const {
  int32_t count = 0;
  forEachMatch(filter, [&](int32_t) { ++count; });
  return count;
}

// Finds the lowest serial in one pass, without the list and the sorting that Entities needs.
Entity World::First(const Filter& filter) const {
  int32_t first = -1;
  forEachMatch(filter, [&](int32_t index) {
    if (first < 0 || entities[index].Serial < entities[first].Serial) first = index;
  });
  return first < 0 ? Entity{} : handle(first);
}

Entity World::Last(const Filter& filter) const {
  int32_t last = -1;
  forEachMatch(filter, [&](int32_t index) {
    if (last < 0 || entities[index].Serial > entities[last].Serial) last = index;
  });
  return last < 0 ? Entity{} : handle(last);
}

std::vector<ComponentType> World::ComponentsOf(Entity entity) const {
  std::vector<ComponentType> types;
  if (Exists(entity)) signature(entity).ForEach([&](ComponentType type) { types.push_back(type); });
  return types;
}

// The system must know its world and be registered before OnCreate runs; otherwise two systems
// that request each other there would create each other without end. The reference stays valid,
// since moving the unique_ptr does not move the system.
void World::start(std::type_index type, std::unique_ptr<System> system) {
  System& started = *system;
  started.world = this;
  systems.push_back(std::move(system));
  systemsByType.emplace(type, &started);
  started.OnCreate();
}

}  // namespace engine
