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

/// A finished frame, ready for the graphics device: vertices, indices, and the draw calls in their order.
struct Frame {
  static constexpr int TexturesAtOnce = 8;
  static constexpr uint8_t PlainColor = 255;
  /// The number of masks that one draw call can use.
  static constexpr int MasksAtOnce = 4;

  struct Vertex {
    glm::vec3 Position;
    glm::vec2 Uv;
    /// The colour, multiplied by its alpha.
    glm::u8vec4 Color;
    /// The clip area on the canvas: left, bottom, right and top edge.
    glm::vec4 Clip;
    /// Index of the texture within the draw call, or PlainColor.
    uint8_t Texture;
    /// A bit for each mask that applies to the vertex. In a call that draws masks, the bit of the mask that is drawn.
    uint8_t Masks;
    /// 1 for additive blending.
    uint8_t Glows;
    /// 1 if only the back faces of a mesh are drawn (its outline), 2 if only the part that its picture covers.
    uint8_t Limits;
  };

  struct Call {
    enum class Target {
      Screen,
      /// Draws masks.
      Masks,
      /// Clears the mask texture, and then draws masks.
      FreshMasks,
    };
    Target To;
    /// Whether the depth test is on.
    bool HasDepth;
    /// Whether the call belongs to the ground, which may be drawn with fewer pixels. These calls come first.
    bool IsGround;
    /// The features that at least one vertex of the call uses: clip areas, masks, Limits and plain colours.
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
  /// The size of a pixel of the ground, in pixels of the screen.
  int GroundPixel = 1;
  int TexturesPerCall = TexturesAtOnce;
  /// A number that changes whenever the contents of one of the textures change.
  uint64_t Surfaces = 0;
  std::vector<Vertex> Vertices;
  std::vector<uint32_t> Indices;
  std::vector<Call> Calls;
};

}  // namespace engine
