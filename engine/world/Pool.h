#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/world/ComponentType.h"

namespace engine {

/// All components of one type in a world: values side by side, found by the index of their entity.
class Pool {
public:
  Pool(ComponentShape shape, int32_t elementSize) : shape(shape), elementSize(elementSize) {}

  /// Adds a zeroed value or an empty buffer for an entity. The entity must not have one yet.
  void Add(int32_t entity);
  /// Removes the value or buffer of an entity, which must have one.
  void Remove(int32_t entity);

  /// Points to the value of an entity, or null where it has none.
  std::byte* Value(int32_t entity) {
    const int32_t slot = find(entity);
    return slot < 0 ? nullptr : values.data() + static_cast<size_t>(slot) * elementSize;
  }
  /// The bytes of an entity's buffer, or null where it has none.
  std::vector<std::byte>* Buffer(int32_t entity) {
    const int32_t slot = find(entity);
    return slot < 0 ? nullptr : &buffers[slot];
  }

  /// The indices of all entities that have the component, in no order.
  const std::vector<int32_t>& Entities() const { return entities; }

private:
  static constexpr int32_t PageSize = 64;

  int32_t find(int32_t entity) const {
    const size_t page = static_cast<size_t>(entity) / PageSize;
    if (page >= pages.size() || pages[page] < 0) return -1;
    return slots[pages[page] + entity % PageSize];
  }
  int32_t& slotOf(int32_t entity);

  ComponentShape shape;
  int32_t elementSize;
  std::vector<int32_t> entities;
  std::vector<std::byte> values;
  std::vector<std::vector<std::byte>> buffers;
  // The slot of each entity, in pages that exist only where an entity has the component.
  std::vector<int32_t> pages;
  std::vector<int32_t> slots;
};

}  // namespace engine
