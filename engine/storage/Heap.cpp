#include "engine/storage/Heap.h"

#include <malloc.h>

namespace engine {

namespace {

/// The size, in bytes, from which on freed blocks are returned to the system at once; pictures are larger. By default,
/// malloc raises this limit with the largest block that was ever freed.
constexpr int LargePiece = 200'000;
/// Free memory that is kept, in bytes: what one frame needs, the next one needs again.
constexpr int KeptForNextFrame = 16'000'000;

}  // namespace

void SpareMemory() {
  mallopt(M_ARENA_MAX, 2);
  mallopt(M_MMAP_THRESHOLD, LargePiece);
  mallopt(M_TRIM_THRESHOLD, KeptForNextFrame);
}

}  // namespace engine
