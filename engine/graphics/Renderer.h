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

/// Draws finished frames with OpenGL into the window that was opened last, and keeps the textures on the device.
class Renderer {
public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;

  /// How many textures a draw call should have at most.
  int TexturesPerCall() const { return isSlow ? 1 : Frame::TexturesAtOnce; }
  /// The size that a pixel of the ground should have on a screen of this size, in pixels of the screen.
  int GroundPixel(const glm::ivec2& screen) const;

  void Draw(const Frame& frame, const glm::vec4& background = {0, 0, 0, 1});
  /// Draws the frame into an image of the frame's size.
  Image Capture(const Frame& frame, const glm::vec4& background = {0, 0, 0, 1});

private:
  /// A texture's copy on the device. Revision is that of the original when it was copied last.
  struct Copy {
    unsigned Name = 0;
    uint64_t Revision = 0;
    uint64_t LastUse = 0;
    size_t Bytes = 0;
    std::weak_ptr<const void> Original;
  };

  /// An offscreen framebuffer.
  class Target;

  void waitForLastFrame();
  void drawToWindow(const Frame& frame, const glm::vec4& background);
  /// Draws the ground with fewer pixels than the screen has, and then everything above the ground at full resolution.
  void drawOverGround(unsigned target, const Frame& frame, const glm::vec4& background);
  /// Draws with several samples per pixel, and leaves the result in `plain`.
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
  /// Deletes the textures that were used longest ago, until the remaining ones take at most `mostBytes`.
  void forgetUnused(size_t mostBytes);

  /// Whether the processor draws instead of a graphics card. Then edges of meshes aren't smoothed, and cheaper shaders
  /// are used.
  const bool isSlow;
  Shaders shaders;
  unsigned vertexArray = 0;
  std::array<unsigned, 2> buffers{};
  unsigned maskTarget = 0;
  unsigned maskPicture = 0;
  glm::ivec2 maskSize{0};
  /// The framebuffer with several samples per pixel, and the one into which it is resolved. Both take much memory, so
  /// they exist only while meshes are drawn.
  std::unique_ptr<Target> smooth;
  std::unique_ptr<Target> plain;
  std::unique_ptr<Target> ground;
  std::unordered_map<uint64_t, Copy> copies;
  uint64_t frameCount = 0;
  /// The OpenGL fence of the last frame, where the processor draws.
  void* unfinished = nullptr;
};

}  // namespace engine
