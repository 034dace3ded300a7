#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <map>

#include "engine/graphics/Frame.h"

namespace engine {

/// The programs that the device runs for each pixel. A graphics card takes one for everything. A processor that draws
/// by itself gets one for each kind of draw call, with no more work than that kind needs.
class Shaders {
public:
  explicit Shaders(bool areSparing) : areSparing(areSparing) {}
  ~Shaders();
  Shaders(const Shaders&) = delete;
  Shaders& operator=(const Shaders&) = delete;

  /// The unit of the mask picture; those before it are for the call's textures.
  static constexpr int MaskUnit = Frame::TexturesAtOnce;

  /// Makes the next draw call use the program that fits.
  void Use(const Frame::Call& call, const glm::vec2& screen);

private:
  struct Program {
    unsigned Name;
    int ToClip;
    int Screen;
  };
  const Program& programFor(const Frame::Call& call);

  bool areSparing;
  /// By what they can do.
  std::map<uint32_t, Program> programs;
};

}  // namespace engine
