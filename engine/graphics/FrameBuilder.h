#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/Frame.h"

namespace engine {

/// Neighbours in a layer with the same texture under the same masks, close to each other.
struct DrawPiece {
  const Texture* Surface;
  /// The innermost one, or -1.
  int Mask;
  bool IsSolid;
  bool IsClipped;
  bool HasLimits;
  uint32_t FirstVertex;
  uint32_t VertexCount;
  uint32_t FirstIndex;
  uint32_t IndexCount;
  /// On its canvas: left, bottom, right and top edge.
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
  /// Left, bottom, right and top edge on its canvas.
  glm::vec4 Area;
};

/// Turns what was collected into few draw calls.
class FrameBuilder {
public:
  FrameBuilder(std::span<const DrawLayer> layers, std::span<const DrawMask> masks, std::span<const uint32_t> indices,
               Frame& frame);

  void Build();

private:
  /// A mask that is drawn into one channel of the mask picture, and what it can cover of the screen.
  struct PlacedMask {
    int Mask;
    int Channel;
    glm::vec4 Seen;
  };
  /// Masks that are in the mask picture at the same time.
  using MaskSet = std::vector<PlacedMask>;
  /// What a piece needs: one of the sets, and the channels there that hide it.
  struct MaskUse {
    size_t Set;
    uint8_t Channels;
  };
  /// A piece in its draw call.
  struct PlacedPiece {
    const DrawPiece* Piece;
    /// From the corners that it was collected with to those that are drawn.
    int64_t Shift;
    glm::vec4 Seen;
    size_t Call;
    /// The one before it in the same call, or None.
    size_t Previous;
  };
  static constexpr size_t None = -1;

  MaskUse useMasks(int innermost);
  /// Nothing where they have no room in the set.
  static std::optional<uint8_t> channelsFor(const std::vector<PlacedMask>& wanted, MaskSet& set);
  glm::vec4 seenPartOf(const DrawMask& mask) const;
  glm::vec4 seenPartOf(const DrawPiece& piece, const glm::mat4& toClip) const;

  void drawMasks(const MaskSet& set);
  void addPiece(const DrawPiece& piece, const DrawLayer& layer, uint8_t channels);
  /// The last draw call that can take the piece without drawing it beneath what it covers, or a new one.
  size_t callFor(Frame::Call::Target target, const glm::mat4& toClip, bool isGround, const DrawPiece& piece,
                 const glm::vec4& seen);
  bool isCovered(size_t call, const glm::vec4& seen) const;
  /// Answers where the call has the texture.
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
