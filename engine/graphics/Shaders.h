#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <map>

#include "engine/graphics/Frame.h"

namespace engine {

/// The shader programs. A graphics card uses one for everything. Where the processor draws, each kind of draw call gets
/// a program of its own that does no more than this kind needs.
class Shaders {
public:
  explicit Shaders(bool areSparing) : areSparing(areSparing) {}
  ~Shaders();
  Shaders(const Shaders&) = delete;
  Shaders& operator=(const Shaders&) = delete;

  /// The texture unit of the mask texture. The units before it are for the draw call's textures.
  static constexpr int MaskUnit = Frame::TexturesAtOnce;

  /// Activates the program for this draw call. `screen` is the size of the screen in pixels.
  void Use(const Frame::Call& call, const glm::vec2& screen);

private:
  struct Program {
    unsigned Name;
    int ToClip;
    int Screen;
  };
  const Program& programFor(const Frame::Call& call);

  bool areSparing;
  /// The linked programs, by the bit set of their features.
  std::map<uint32_t, Program> programs;
};

}  // namespace engine
