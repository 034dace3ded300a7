#include "engine/graphics/FrameBuilder.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <tuple>

namespace engine {

namespace {

constexpr glm::vec4 WholeScreen{-1, -1, 1, 1};

bool overlap(const glm::vec4& first, const glm::vec4& second) {
  return first.x < second.z && second.x < first.z && first.y < second.w && second.y < first.w;
}

}  // namespace

FrameBuilder::FrameBuilder(std::span<const DrawLayer> layers, std::span<const DrawMask> masks,
                           std::span<const uint32_t> indices, Frame& frame)
    : layers(layers), masks(masks), indices(indices), frame(frame) {}

void FrameBuilder::Build() {
  frame.Calls.clear();
  frame.Indices.clear();
  std::vector<const DrawLayer*> order;
  for (const DrawLayer& layer : layers) order.push_back(&layer);
  std::ranges::stable_sort(
      order, {}, [](const DrawLayer* layer) { return std::tuple(layer->OnScreen, layer->Order, -layer->Distance); });

  std::vector<MaskUse> uses;
  for (const DrawLayer* layer : order) {
    for (const DrawPiece& piece : layer->Pieces) uses.push_back(useMasks(piece.Mask));
  }
  size_t drawnSets = 0;
  size_t next = 0;
  for (const DrawLayer* layer : order) {
    for (const DrawPiece& piece : layer->Pieces) {
      const MaskUse& use = uses[next++];
      if (use.Channels != 0 && use.Set >= drawnSets) {
        drawMasks(sets[use.Set]);
        drawnSets = use.Set + 1;
      }
      addPiece(piece, layer->ToClip, use.Channels);
    }
  }
}

FrameBuilder::MaskUse FrameBuilder::useMasks(int innermost) {
  if (innermost < 0) return {0, 0};
  std::vector<PlacedMask> wanted;
  for (int mask = innermost; mask >= 0 && wanted.size() < Frame::MasksAtOnce; mask = masks[mask].Parent) {
    wanted.push_back({mask, 0, seenPartOf(masks[mask])});
  }
  if (!sets.empty()) {
    if (const auto channels = channelsFor(wanted, sets.back())) return {sets.size() - 1, *channels};
  }
  sets.emplace_back();
  return {sets.size() - 1, channelsFor(wanted, sets.back()).value_or(0)};
}

std::optional<uint8_t> FrameBuilder::channelsFor(const std::vector<PlacedMask>& wanted, MaskSet& set) {
  const size_t before = set.size();
  uint8_t channels = 0;
  for (PlacedMask mask : wanted) {
    const auto known = std::ranges::find(set, mask.Mask, &PlacedMask::Mask);
    if (known != set.end()) {
      channels |= 1 << known->Channel;
      continue;
    }
    const auto isTaken = [&](int channel) {
      return (channels >> channel & 1) != 0 || std::ranges::any_of(set, [&](const PlacedMask& other) {
               return other.Channel == channel && overlap(other.Seen, mask.Seen);
             });
    };
    while (mask.Channel < Frame::MasksAtOnce && isTaken(mask.Channel)) ++mask.Channel;
    if (mask.Channel == Frame::MasksAtOnce) {
      set.resize(before);
      return std::nullopt;
    }
    channels |= 1 << mask.Channel;
    set.push_back(mask);
  }
  return channels;
}

glm::vec4 FrameBuilder::seenPartOf(const DrawMask& mask) const {
  glm::vec2 low(1);
  glm::vec2 high(-1);
  for (const glm::vec2 corner : {glm::vec2(mask.Area.x, mask.Area.y), glm::vec2(mask.Area.z, mask.Area.y),
                                 glm::vec2(mask.Area.x, mask.Area.w), glm::vec2(mask.Area.z, mask.Area.w)}) {
    const glm::vec4 clip = mask.ToClip * glm::vec4(corner, 0, 1);
    if (clip.w <= 0) return WholeScreen;
    low = glm::min(low, glm::vec2(clip) / clip.w);
    high = glm::max(high, glm::vec2(clip) / clip.w);
  }
  // Neighbours must not share a pixel at their edges.
  const glm::vec2 pixel = 2.0f / frame.Screen;
  return {low - pixel, high + pixel};
}

void FrameBuilder::drawMasks(const MaskSet& set) {
  auto target = Frame::Call::Target::FreshMasks;
  for (const PlacedMask& placed : set) {
    const DrawMask& mask = masks[placed.Mask];
    for (const DrawPiece& piece : mask.Pieces) {
      const uint8_t slot = openCall(target, mask.ToClip, piece);
      target = Frame::Call::Target::Masks;
      // A mask may be drawn again for another set, in another channel.
      const auto copy = static_cast<uint32_t>(frame.Vertices.size());
      for (uint32_t i = 0; i < piece.VertexCount; ++i) {
        Frame::Vertex vertex = frame.Vertices[piece.FirstVertex + i];
        vertex.Texture = slot;
        vertex.Masks = static_cast<uint8_t>(1 << placed.Channel);
        frame.Vertices.push_back(vertex);
      }
      addIndices(piece, int64_t{copy} - piece.FirstVertex);
    }
  }
}

void FrameBuilder::addPiece(const DrawPiece& piece, const glm::mat4& toClip, uint8_t channels) {
  const uint8_t slot = openCall(Frame::Call::Target::Screen, toClip, piece);
  frame.Calls.back().IsMasked |= channels != 0;
  for (uint32_t i = 0; i < piece.VertexCount; ++i) {
    frame.Vertices[piece.FirstVertex + i].Texture = slot;
    frame.Vertices[piece.FirstVertex + i].Masks = channels;
  }
  addIndices(piece, 0);
}

uint8_t FrameBuilder::openCall(Frame::Call::Target target, const glm::mat4& toClip, const DrawPiece& piece) {
  const auto begin = [&] {
    frame.Calls.push_back({.To = target,
                           .HasDepth = piece.IsSolid,
                           .ToClip = toClip,
                           .FirstIndex = static_cast<uint32_t>(frame.Indices.size()),
                           .IndexCount = 0});
  };
  // Masks follow a call that has cleared the others.
  const auto joins = [&](const Frame::Call& last) {
    const bool sameTarget =
        last.To == target || (last.To == Frame::Call::Target::FreshMasks && target == Frame::Call::Target::Masks);
    return sameTarget && target != Frame::Call::Target::FreshMasks && last.HasDepth == piece.IsSolid &&
           last.ToClip == toClip && (frame.TexturesPerCall > 1 || last.Textures[0] == piece.Surface);
  };
  if (frame.Calls.empty() || !joins(frame.Calls.back())) begin();
  const uint8_t slot = slotFor(piece.Surface, begin);
  Frame::Call& call = frame.Calls.back();
  call.IsClipped |= piece.IsClipped;
  call.HasLimits |= piece.HasLimits;
  call.HasPlainColors |= !piece.Surface;
  return slot;
}

template <typename Begin>
uint8_t FrameBuilder::slotFor(const Texture* texture, const Begin& begin) {
  if (!texture) return Frame::PlainColor;
  const auto find = [&] {
    return std::ranges::find_if(frame.Calls.back().Textures,
                                [&](const Texture* known) { return !known || known == texture; });
  };
  auto found = find();
  if (found == frame.Calls.back().Textures.end()) {
    begin();
    found = find();
  }
  *found = texture;
  return static_cast<uint8_t>(found - frame.Calls.back().Textures.begin());
}

void FrameBuilder::addIndices(const DrawPiece& piece, int64_t shift) {
  for (const uint32_t index : indices.subspan(piece.FirstIndex, piece.IndexCount)) {
    frame.Indices.push_back(static_cast<uint32_t>(index + shift));
  }
  frame.Calls.back().IndexCount += piece.IndexCount;
}

}  // namespace engine
