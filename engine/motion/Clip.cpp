#include "engine/motion/Clip.h"

namespace engine {

std::string_view Clip::PictureAt(double time) const {
  std::string_view picture;
  for (const auto& key : Keys) {
    if (key.Time > time) break;
    picture = key.Picture;
  }
  return picture;
}

}  // namespace engine
