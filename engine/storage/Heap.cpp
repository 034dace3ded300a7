#include "engine/storage/Heap.h"

#include <malloc.h>

namespace engine {

void ShareHeaps() {
  mallopt(M_ARENA_MAX, 2);
}

}  // namespace engine
