/*
 * Packs components without gaps and keeps slots, entities and values or buffers in step. Adding
 * appends at the end; removing moves the last component into the gap, so order is lost but no
 * other component changes its slot. Pointers to values may end with the next Add or Remove.
 */
#include "engine/world/Pool.h"

#include <cstring>

namespace engine {

// Makes the page if it is absent. Entity 130 stands at place 2 of page 130 / 64 = 2. The reference
// holds only until another page is made.
int32_t& Pool::slotOf(int32_t entity) {
  const size_t page = static_cast<size_t>(entity) / PageSize;
  if (page >= pages.size()) pages.resize(page + 1, -1);
  if (pages[page] < 0) {
    pages[page] = static_cast<int32_t>(slots.size());
    slots.resize(slots.size() + PageSize, -1);
  }
  return slots[pages[page] + entity % PageSize];
}

void Pool::Add(int32_t entity) {
  slotOf(entity) = static_cast<int32_t>(entities.size());
  entities.push_back(entity);
  if (shape == ComponentShape::Buffer) {
    buffers.emplace_back();
  } else {
    values.resize(values.size() + elementSize);
  }
}

void Pool::Remove(int32_t entity) {
  const int32_t slot = slotOf(entity);
  const int32_t last = static_cast<int32_t>(entities.size()) - 1;
  if (slot != last) {
    entities[slot] = entities[last];
    slotOf(entities[slot]) = slot;
    if (shape == ComponentShape::Buffer) {
      buffers[slot] = std::move(buffers[last]);
    } else if (elementSize > 0) {
      std::memcpy(values.data() + static_cast<size_t>(slot) * elementSize,
                  values.data() + static_cast<size_t>(last) * elementSize, elementSize);
    }
  }
  slotOf(entity) = -1;
  entities.pop_back();
  if (shape == ComponentShape::Buffer) {
    buffers.pop_back();
  } else {
    values.resize(values.size() - elementSize);
  }
}

}  // namespace engine
