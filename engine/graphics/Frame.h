#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <vector>

namespace engine {

class Texture;

/// A finished frame as the device takes it: corners, and draw calls in order.
struct Frame {
  static constexpr int TexturesAtOnce = 8;
  static constexpr uint8_t PlainColor = 255;
  /// Masks that can overlap within one draw call.
  static constexpr int MasksAtOnce = 4;

  struct Vertex {
    glm::vec3 Position;
    glm::vec2 Uv;
    /// Multiplied by alpha.
    glm::u8vec4 Color;
    /// Left, bottom, right and top edge of what is seen of the canvas.
    glm::vec4 Clip;
    /// Which of the call's textures, or PlainColor.
    uint8_t Texture;
    /// One bit for each mask that hides it, or that it is part of.
    uint8_t Masks;
    /// 1 where it adds its light.
    uint8_t Glows;
    /// 1 where only the far sides of a body are drawn, 2 where only what its picture covers.
    uint8_t Limits;
  };

  struct Call {
    enum class Target {
      Screen,
      /// Draws masks.
      Masks,
      /// Clears the masks first.
      FreshMasks,
    };
    Target To;
    /// Near surfaces hide far ones.
    bool HasDepth;
    /// It may be drawn coarser. Such calls come first.
    bool IsGround;
    /// What some of its corners have.
    bool IsClipped = false;
    bool IsMasked = false;
    bool HasLimits = false;
    bool HasPlainColors = false;
    glm::mat4 ToClip;
    std::array<const Texture*, TexturesAtOnce> Textures{};
    uint32_t FirstIndex;
    uint32_t IndexCount;

    bool operator==(const Call&) const = default;
  };

  glm::vec2 Screen{0};
  /// How many pixels of the screen one pixel of the ground covers on a side.
  int GroundPixel = 1;
  int TexturesPerCall = TexturesAtOnce;
  /// Another number when one of the textures has other contents.
  uint64_t Surfaces = 0;
  std::vector<Vertex> Vertices;
  std::vector<uint32_t> Indices;
  std::vector<Call> Calls;
};

}  // namespace engine
