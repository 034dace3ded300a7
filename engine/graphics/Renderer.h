#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <span>
#include <unordered_map>

#include "engine/graphics/Image.h"
#include "engine/graphics/Shaders.h"

namespace engine {

class Texture;

/// Draws finished frames on the device of the window that was opened last, and keeps copies of the textures there.
class Renderer {
public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;

  /// How many textures a draw call shall have.
  int TexturesPerCall() const { return isSlow ? 1 : Frame::TexturesAtOnce; }
  /// How many pixels of such a screen one pixel of the ground shall cover on a side.
  int GroundPixel(const glm::ivec2& screen) const;

  void Draw(const Frame& frame, const glm::vec4& background = {0, 0, 0, 1});
  /// The same into memory, of whatever size the frame has.
  Image Capture(const Frame& frame, const glm::vec4& background = {0, 0, 0, 1});

private:
  /// A texture on the device, up to date with a revision of the one in memory.
  struct Copy {
    unsigned Name = 0;
    uint64_t Revision = 0;
    uint64_t LastUse = 0;
    size_t Bytes = 0;
    std::weak_ptr<const void> Original;
  };

  /// A surface in memory that can be drawn on, while it lives.
  class Target;

  void waitForLastFrame();
  void drawToWindow(const Frame& frame, const glm::vec4& background);
  /// First the ground, on fewer pixels, then what is above it on all of them.
  void drawOverGround(unsigned target, const Frame& frame, const glm::vec4& background);
  /// Leaves the frame in "plain".
  void drawSmoothly(const Frame& frame, const glm::vec4& background);
  static void transfer(const Target& from, unsigned to, const glm::ivec2& size);
  void drawTo(unsigned target, const Frame& frame, const glm::vec4& background);
  void begin(const Frame& frame);
  static void clear(unsigned target, const glm::vec4& background);
  void draw(std::span<const Frame::Call> calls, unsigned target, const glm::ivec2& size, const Frame& frame);
  void end(const Frame& frame);
  void fitMasks(const glm::ivec2& size);
  unsigned copyOf(const Texture& texture);
  void forgetEnded();
  /// Old ones first, until the rest takes no more than that.
  void forgetUnused(size_t mostBytes);

  /// The processor draws: edges of bodies are not smoothed, and every pixel gets only what it needs.
  const bool isSlow;
  Shaders shaders;
  unsigned vertexArray = 0;
  std::array<unsigned, 2> buffers{};
  unsigned maskTarget = 0;
  unsigned maskPicture = 0;
  glm::ivec2 maskSize{0};
  /// With several samples per pixel, and what becomes of them. They take much memory, so they stand only while bodies
  /// are drawn.
  std::unique_ptr<Target> smooth;
  std::unique_ptr<Target> plain;
  std::unique_ptr<Target> ground;
  std::unordered_map<uint64_t, Copy> copies;
  uint64_t frameCount = 0;
  /// The device's sign for the end of the last frame, where the processor draws.
  void* unfinished = nullptr;
};

}  // namespace engine
