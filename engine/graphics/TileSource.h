#pragma once

#include <glm/vec2.hpp>

#include "engine/graphics/Image.h"

namespace engine {

/// Paints a picture that is too large for memory, such as a board, piece by piece as the screen needs it. The picture
/// has levels of detail: level 0 is the sharpest, and each further one has half the width and height. Any rectangle of
/// a level can be painted, and neighbouring ones fit without a seam. So the caller decides on the size of tiles and on
/// their borders for filtering.
class TileSource {
public:
  virtual ~TileSource() = default;

  /// The size of the whole picture, in pixels of level 0.
  virtual glm::ivec2 Size() const = 0;
  /// Number of levels. The last one is about as small as the whole picture is ever shown.
  virtual int LevelCount() const = 0;
  /// Paints a rectangle of a level, whose upper-left corner is `corner`. Beyond the edges of the picture, its outermost
  /// pixels are repeated. The result has premultiplied alpha. This function takes some milliseconds, and several
  /// threads call it at the same time.
  virtual Image Paint(int level, const glm::ivec2& corner, const glm::ivec2& size) const = 0;
};

}  // namespace engine
