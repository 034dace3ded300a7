#include "engine/storage/Heap.h"

#include <malloc.h>

namespace engine {

namespace {

/// Bytes: pictures are larger. By default the limit rises with the largest piece that was ever given back.
constexpr int LargePiece = 200'000;
/// What one frame may need and the next one needs again.
constexpr int KeptForNextFrame = 16'000'000;

}  // namespace

void SpareMemory() {
  mallopt(M_ARENA_MAX, 2);
  mallopt(M_MMAP_THRESHOLD, LargePiece);
  mallopt(M_TRIM_THRESHOLD, KeptForNextFrame);
}

}  // namespace engine
