/*
 * Replaces the global operators new and delete so that allocations are counted before they reach
 * malloc.
 */
#include "tests/game/views/Allocations.h"

#include <cstdlib>
#include <new>

namespace {

size_t count = 0;

}  // namespace

size_t CountAllocations() {
  return count;
}

void* operator new(size_t size, const std::nothrow_t&) noexcept {
  ++count;
  return std::malloc(size);
}
void* operator new(size_t size) {
  // Leaves counting to the other form, so that an allocation counts once.
  if (void* memory = operator new(size, std::nothrow)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}
