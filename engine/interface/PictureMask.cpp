#include "engine/interface/PictureMask.h"

namespace engine {

void PictureMask::SetShowsPicture(bool value) {
  if (showsPicture == value) return;
  showsPicture = value;
  GetScene().MarkChanged();
}

}  // namespace engine
