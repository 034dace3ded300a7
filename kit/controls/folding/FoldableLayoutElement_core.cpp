#include "kit/controls/folding/FoldableLayoutElement_core.h"

namespace game {

float FoldableLayoutElement_core::Height() const {
  return FakeHeight.value_or(GetRectangle().Height());
}

void FoldableLayoutElement_core::SetHeight(float value) {
  GetRectangle().SetHeight(value);
  HeightChanged();
}

}  // namespace game
