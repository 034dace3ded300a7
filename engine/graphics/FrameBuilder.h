#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/Frame.h"

namespace engine {

/// Neighbours in a layer with the same texture under the same masks.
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
};

struct DrawLayer {
  bool OnScreen;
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

  MaskUse useMasks(int innermost);
  /// Nothing where they have no room in the set.
  static std::optional<uint8_t> channelsFor(const std::vector<PlacedMask>& wanted, MaskSet& set);
  glm::vec4 seenPartOf(const DrawMask& mask) const;

  void drawMasks(const MaskSet& set);
  void addPiece(const DrawPiece& piece, const glm::mat4& toClip, uint8_t channels);
  /// Joins the last draw call if possible. Answers where it has the texture.
  uint8_t openCall(Frame::Call::Target target, const glm::mat4& toClip, const DrawPiece& piece);
  template <typename Begin>
  uint8_t slotFor(const Texture* texture, const Begin& begin);
  void addIndices(const DrawPiece& piece, int64_t shift);

  std::span<const DrawLayer> layers;
  std::span<const DrawMask> masks;
  std::span<const uint32_t> indices;
  Frame& frame;
  std::vector<MaskSet> sets;
};

}  // namespace engine
