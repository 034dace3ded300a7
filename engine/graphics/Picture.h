#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/graphics/Rect.h"

namespace engine {

class Texture;

/// A picture in a texture atlas. Its address stays valid when the atlases are loaded again for another screen.
struct Picture {
  std::string Name;
  const Texture* Surface = nullptr;
  /// The picture's place on the texture, from 0 to 1 and from the top: Min is the upper-left corner.
  Rect Place;
  /// Native size, in units of a screen 1080 units high.
  glm::vec2 Size{0};
  /// The borders that keep their size when the picture is drawn nine-sliced: left, bottom, right, top, in the units of
  /// Size.
  glm::vec4 Border{0};

  /// The same picture with more pixels, for strong enlargement. Null for most pictures.
  const Picture* Closer = nullptr;

  bool HasBorder() const { return Border != glm::vec4(0); }
};

}  // namespace engine
