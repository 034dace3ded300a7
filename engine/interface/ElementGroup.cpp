#include "engine/interface/ElementGroup.h"

namespace engine {

void ElementGroup::SetAlpha(float value) {
  endMotion("alpha");
  if (alpha == value) return;
  alpha = value;
  if (IsEnabled()) GetScene().MarkChanged();
}

void ElementGroup::SetBlocksHits(bool value) {
  if (blocksHits == value) return;
  blocksHits = value;
  GetScene().MarkChanged();
}

}  // namespace engine
