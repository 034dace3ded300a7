#pragma once

#include <array>
#include <memory>
#include <span>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/world/Buffer.h"
#include "engine/world/Filter.h"
#include "engine/world/Record.h"
#include "engine/world/System.h"

namespace engine {

/// Entities with their components, and the systems that serve them. A world may be used by one thread at a time;
/// different worlds may be used in parallel. Through a const World everything can be read and nothing changed.
class World {
public:
  explicit World(std::string name);
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  const std::string& Name() const { return name; }

  /// Returns a world with the same entities, handles and components, and with no systems yet.
  std::unique_ptr<World> Copy(std::string copyName) const;

  // Entities. Handles to a destroyed entity may still be used: Exists and Has return false for them.
  Entity Create(std::span<const ComponentType> types = {});
  template <typename... T>
  Entity Create() {
    return Create(std::array<ComponentType, sizeof...(T)>{ComponentTypes::Of<T>()...});
  }
  void Destroy(Entity entity);
  bool Exists(Entity entity) const {
    return entity.Index >= 0 && entity.Index < static_cast<int32_t>(entities.size()) && entity.Version != 0 &&
           entities[entity.Index].Serial != 0 && entities[entity.Index].Version == entity.Version;
  }
  int32_t EntityCount() const { return static_cast<int32_t>(entities.size() - freeIndices.size()); }

  // Components. Add returns whether the component was absent, and leaves a present one as it is.
  bool Has(Entity entity, ComponentType type) const { return Exists(entity) && type && signature(entity).Has(type); }
  bool Add(Entity entity, ComponentType type);
  bool Remove(Entity entity, ComponentType type);

  template <typename T>
  bool Has(Entity entity) const {
    return Has(entity, ComponentTypes::Of<T>());
  }
  template <typename T>
  bool Add(Entity entity) {
    return Add(entity, ComponentTypes::Of<T>());
  }
  template <typename T>
  bool Remove(Entity entity) {
    return Remove(entity, ComponentTypes::Of<T>());
  }

  /// The value of a component. Throws a WorldError if the entity doesn't have it.
  template <typename T>
  T Get(Entity entity) const {
    T result{};
    const std::byte* place = value(entity, ComponentTypes::Of<T>());
    if constexpr (!std::is_empty_v<T>) std::memcpy(&result, place, sizeof(T));
    return result;
  }
  /// Writes a component. Throws a WorldError if the entity doesn't have it.
  template <typename T>
  void Set(Entity entity, const T& newValue) {
    std::memcpy(value(entity, ComponentTypes::Of<T>()), &newValue, sizeof(T));
  }
  /// Writes a component, and adds it before if it is absent. Returns whether it was absent.
  template <typename T>
  bool Put(Entity entity, const T& newValue) {
    const bool added = Add<T>(entity);
    if constexpr (!std::is_empty_v<T>) Set(entity, newValue);
    return added;
  }
  /// A reference to the component, to change single fields. The reference is valid until a component of this type is
  /// added or removed anywhere in the world.
  template <typename T>
  T& Edit(Entity entity) {
    return *reinterpret_cast<T*>(value(entity, ComponentTypes::Of<T>()));
  }

  Record GetRecord(Entity entity, ComponentType type) const;
  bool PutRecord(Entity entity, const Record& record);

  // Buffers: lists of records, each of which belongs to one entity.
  template <typename T>
  Buffer<T> AddBuffer(Entity entity) {
    Add<T>(entity);
    return GetBuffer<T>(entity);
  }
  template <typename T>
  Buffer<T> GetBuffer(Entity entity) {
    return {bufferPool(entity, ComponentTypes::Of<T>()), entity.Index};
  }
  template <typename T>
  Buffer<const T> GetBuffer(Entity entity) const {
    return {bufferPool(entity, ComponentTypes::Of<T>()), entity.Index};
  }
  std::vector<Record> GetBufferRecords(Entity entity, ComponentType type) const;
  /// Appends the records to their buffer, and adds the buffer before if it is absent. Returns whether it was absent.
  bool AppendBufferRecords(Entity entity, std::span<const Record> records);

  // Queries. All answers are in order of creation, and are snapshots.
  std::vector<Entity> Entities(const Filter& filter = {}) const;
  int32_t Count(const Filter& filter) const;
  /// The oldest entity that the filter finds; null if there is none.
  Entity First(const Filter& filter) const;
  /// The newest entity that the filter finds; null if there is none.
  Entity Last(const Filter& filter) const;
  /// Every component type that the entity has, in order of registration.
  std::vector<ComponentType> ComponentsOf(Entity entity) const;

  // Systems. The world makes each system at the first request.
  template <typename T>
  T& GetSystem() {
    if (T* existing = FindSystem<T>()) return *existing;
    auto created = std::make_unique<T>();
    T& system = *created;
    start(typeid(T), std::move(created));
    return system;
  }
  template <typename T>
  const T& GetSystem() const {
    return const_cast<World*>(this)->GetSystem<T>();
  }
  template <typename T>
  T* FindSystem() const {
    const auto found = systemsByType.find(typeid(T));
    return found == systemsByType.end() ? nullptr : static_cast<T*>(found->second);
  }

private:
  friend class WorldWriter;
  friend class WorldReader;

  struct EntitySlot {
    int64_t Serial = 0;  // Counts up with every creation; 0 while the slot is free.
    int32_t Version = 0;
    Signature Components;
  };

  const Signature& signature(Entity entity) const { return entities[entity.Index].Components; }
  std::byte* value(Entity entity, ComponentType type) const;
  Pool& bufferPool(Entity entity, ComponentType type) const;
  Pool& pool(ComponentType type);
  void start(std::type_index type, std::unique_ptr<System> system);
  Entity handle(int32_t index) const { return {index, entities[index].Version}; }
  template <typename Visitor>
  void forEachMatch(const Filter& filter, Visitor visit) const;

  std::string name;
  std::vector<EntitySlot> entities;
  std::vector<int32_t> freeIndices;
  int64_t lastSerial = 0;
  std::vector<std::unique_ptr<Pool>> pools;
  std::vector<std::unique_ptr<System>> systems;
  std::unordered_map<std::type_index, System*> systemsByType;
};

}  // namespace engine
