#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/Frame.h"

namespace engine {

/// Neighbouring triangles of a layer that have the same texture and masks and lie close to each other.
struct DrawPiece {
  const Texture* Surface;
  /// Index of the innermost mask, or -1.
  int Mask;
  bool IsSolid;
  bool IsClipped;
  bool HasLimits;
  uint32_t FirstVertex;
  uint32_t VertexCount;
  uint32_t FirstIndex;
  uint32_t IndexCount;
  /// The bounds on the canvas: left, bottom, right and top edge.
  glm::vec4 Area;
};

struct DrawLayer {
  bool OnScreen;
  bool IsGround;
  int Order;
  float Distance;
  glm::mat4 ToClip;
  std::vector<DrawPiece> Pieces;
};

struct DrawMask {
  int Parent;
  glm::mat4 ToClip;
  std::vector<DrawPiece> Pieces;
  /// The bounds on the canvas: left, bottom, right and top edge.
  glm::vec4 Area;
};

/// Turns the collected layers into as few draw calls as possible.
class FrameBuilder {
public:
  FrameBuilder(std::span<const DrawLayer> layers, std::span<const DrawMask> masks, std::span<const uint32_t> indices,
               Frame& frame);

  void Build();

private:
  /// A mask that is drawn into one colour channel of the mask texture. Seen is the part of the screen that the mask can
  /// cover.
  struct PlacedMask {
    int Mask;
    int Channel;
    glm::vec4 Seen;
  };
  /// The masks that share the mask texture at one time.
  using MaskSet = std::vector<PlacedMask>;
  /// The mask set that a piece needs, and its channels there as bits.
  struct MaskUse {
    size_t Set;
    uint8_t Channels;
  };
  /// A piece in its draw call.
  struct PlacedPiece {
    const DrawPiece* Piece;
    /// The difference between the indices of the piece's vertices in the frame and in the collected list.
    int64_t Shift;
    glm::vec4 Seen;
    size_t Call;
    /// Index of the piece before this one in the same call, or None.
    size_t Previous;
  };
  static constexpr size_t None = -1;

  MaskUse useMasks(int innermost);
  /// The channels for these masks, or nullopt where the set has no room for them.
  static std::optional<uint8_t> channelsFor(const std::vector<PlacedMask>& wanted, MaskSet& set);
  glm::vec4 seenPartOf(const DrawMask& mask) const;
  glm::vec4 seenPartOf(const DrawPiece& piece, const glm::mat4& toClip) const;

  void drawMasks(const MaskSet& set);
  void addPiece(const DrawPiece& piece, const DrawLayer& layer, uint8_t channels);
  /// Index of an existing draw call that can take the piece without changing what covers what, or else of a new one.
  size_t callFor(Frame::Call::Target target, const glm::mat4& toClip, bool isGround, const DrawPiece& piece,
                 const glm::vec4& seen);
  bool isCovered(size_t call, const glm::vec4& seen) const;
  /// Adds the piece to the call and returns the texture's index there.
  uint8_t place(size_t call, const DrawPiece& piece, int64_t shift, const glm::vec4& seen);
  void collectIndices();

  std::span<const DrawLayer> layers;
  std::span<const DrawMask> masks;
  std::span<const uint32_t> indices;
  Frame& frame;
  std::vector<MaskSet> sets;
  std::vector<PlacedPiece> placed;
  /// The last piece of each draw call.
  std::vector<size_t> lastPieces;
};

}  // namespace engine
