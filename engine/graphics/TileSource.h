#pragma once

#include <glm/vec2.hpp>

#include "engine/graphics/Image.h"

namespace engine {

/// Paints a picture that is too large for memory, such as a board, piece by piece as the screen needs it.
///
/// It has levels of detail: level 0 is the sharpest, and each further one has half as many pixels on a side. Whoever
/// shows it decides how to cut a level into tiles, which ones to keep, and how much of their neighbours they need
/// around them for filtering: any rectangle can be asked for, and neighbouring ones fit without a seam.
class TileSource {
public:
  virtual ~TileSource() = default;

  /// In pixels of level 0.
  virtual glm::ivec2 Size() const = 0;
  /// The last one shows the whole picture about as small as a player ever sees it.
  virtual int LevelCount() const = 0;
  /// The pixels of a level from a corner on, counted from its upper left one. The rectangle may reach beyond the edges,
  /// where the edge is repeated. Colours are multiplied by their alpha.
  ///
  /// Takes some milliseconds and is called by several threads at once.
  virtual Image Paint(int level, const glm::ivec2& corner, const glm::ivec2& size) const = 0;
};

}  // namespace engine
