#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/graphics/Rect.h"

namespace engine {

class Texture;

/// A picture that lies in an atlas. It stays where it is when the atlases are read again for another screen.
struct Picture {
  std::string Name;
  const Texture* Surface = nullptr;
  /// Its place there, from 0 to 1 and from the top: Min is the upper left corner.
  Rect Place;
  /// Native size, in units of a screen 1080 units high.
  glm::vec2 Size{0};
  /// The parts that keep their size when it is drawn sliced: left, bottom, right, top, in the same units.
  glm::vec4 Border{0};

  /// The same with more pixels, for a close look. Few have one.
  const Picture* Closer = nullptr;

  bool HasBorder() const { return Border != glm::vec4(0); }
};

}  // namespace engine
