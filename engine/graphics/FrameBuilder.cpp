/*
 * Turns the layers and masks of a frame into sorted draw calls. Build first assigns every piece
 * its mask channels, then goes through the pieces again: it draws a mask set before the first
 * piece that needs it, finds or opens a call for each piece and notes the piece there. Indices are
 * written only at the end, because pieces may join earlier calls until then. The vertices are
 * already in the frame; pieces get their texture slot and mask bits there, and masks are copied to
 * its end.
 */
#include "engine/graphics/FrameBuilder.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <tuple>
#include <utility>

namespace engine {

namespace {

constexpr glm::vec4 WholeScreen{-1, -1, 1, 1};
/// How many draw calls back a piece looks for one that it can join.
constexpr size_t MostPassed = 64;

// Areas that merely touch at an edge don't overlap.
bool overlap(const glm::vec4& first, const glm::vec4& second) {
  return first.x < second.z && second.x < first.z && first.y < second.w && second.y < first.w;
}

}  // namespace

FrameBuilder::FrameBuilder(std::span<const DrawLayer> layers, std::span<const DrawMask> masks,
                           std::span<const uint32_t> indices, Frame& frame)
    : layers(layers), masks(masks), indices(indices), frame(frame) {}

// The sets, the placed pieces and lastPieces aren't cleared here, so this expects a fresh builder.
void FrameBuilder::Build() {
  frame.Calls.clear();
  frame.Indices.clear();
  std::vector<const DrawLayer*> order;
  for (const DrawLayer& layer : layers) order.push_back(&layer);
  // Distance is negated so that the farthest layer comes first; Beneath, being infinite, precedes
  // all others of its order. The stable sort keeps equal layers as they were added.
  std::ranges::stable_sort(
      order, {}, [](const DrawLayer* layer) { return std::tuple(layer->OnScreen, layer->Order, -layer->Distance); });

  // This needs a pass of its own: later pieces can still add masks to a set, and the set has to be
  // complete when it is drawn.
  std::vector<MaskUse> uses;
  for (const DrawLayer* layer : order) {
    for (const DrawPiece& piece : layer->Pieces) uses.push_back(useMasks(piece.Mask));
  }
  size_t drawnSets = 0;
  size_t next = 0;
  for (const DrawLayer* layer : order) {
    for (const DrawPiece& piece : layer->Pieces) {
      const MaskUse& use = uses[next++];
      // Set numbers never fall among masked pieces, so one counter tells which sets are drawn.
      // Pieces without masks have no channels and cause no drawing.
      if (use.Channels != 0 && use.Set >= drawnSets) {
        drawMasks(sets[use.Set]);
        drawnSets = use.Set + 1;
      }
      addPiece(piece, *layer, use.Channels);
    }
  }
  collectIndices();
}

FrameBuilder::MaskUse FrameBuilder::useMasks(int innermost) {
  if (innermost < 0) return {0, 0};
  std::vector<PlacedMask> wanted;
  // Goes from the innermost mask outwards; parents beyond the fourth mask are left out.
  for (int mask = innermost; mask >= 0 && wanted.size() < Frame::MasksAtOnce; mask = masks[mask].Parent) {
    wanted.push_back({mask, 0, seenPartOf(masks[mask])});
  }
  // Only the newest set may grow or be reused, because drawing a set clears the masks of the one
  // before.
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
    // Masks in separate places can share a channel. If two masks lie apart, both get channel 0; a
    // third that overlaps them gets channel 1, which is bit value 2.
    const auto isTaken = [&](int channel) {
      return (channels >> channel & 1) != 0 || std::ranges::any_of(set, [&](const PlacedMask& other) {
               return other.Channel == channel && overlap(other.Seen, mask.Seen);
             });
    };
    while (mask.Channel < Frame::MasksAtOnce && isTaken(mask.Channel)) ++mask.Channel;
    if (mask.Channel == Frame::MasksAtOnce) {
      // Takes back the masks added for this piece, so that the set stays as earlier pieces need
      // it.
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
    // A corner behind the viewer has no usable projection, so the largest area is assumed.
    if (clip.w <= 0) return WholeScreen;
    low = glm::min(low, glm::vec2(clip) / clip.w);
    high = glm::max(high, glm::vec2(clip) / clip.w);
  }
  // Keeps neighbouring areas from sharing a pixel at their edges.
  const glm::vec2 pixel = 2.0f / frame.Screen;
  // Clip coordinates span 2 units, so on a screen 1000 pixels wide a pixel measures 0.002.
  return {low - pixel, high + pixel};
}

// Without vertices the result is inside out and overlaps nothing, so addPiece drops the piece.
glm::vec4 FrameBuilder::seenPartOf(const DrawPiece& piece, const glm::mat4& toClip) const {
  glm::vec2 low(INFINITY);
  glm::vec2 high(-INFINITY);
  for (const Frame::Vertex& vertex : std::span(frame.Vertices).subspan(piece.FirstVertex, piece.VertexCount)) {
    const glm::vec4 clip = toClip * glm::vec4(vertex.Position, 1);
    if (clip.w <= 0) return WholeScreen;
    low = glm::min(low, glm::vec2(clip) / clip.w);
    high = glm::max(high, glm::vec2(clip) / clip.w);
  }
  return {low, high};
}

void FrameBuilder::drawMasks(const MaskSet& set) {
  auto target = Frame::Call::Target::FreshMasks;
  for (const PlacedMask& placed : set) {
    const DrawMask& mask = masks[placed.Mask];
    for (const DrawPiece& piece : mask.Pieces) {
      const size_t call = callFor(target, mask.ToClip, false, piece, placed.Seen);
      target = Frame::Call::Target::Masks;
      // A mask may be drawn again for another set, in another channel.
      const auto copy = static_cast<uint32_t>(frame.Vertices.size());
      // The shift moves the piece's indices to the copy: if its vertices start at 10 and the copy
      // at 100, index 12 becomes 102. The start of the copy has to be read before vertices are
      // appended.
      const uint8_t slot = place(call, piece, int64_t{copy} - piece.FirstVertex, placed.Seen);
      for (uint32_t i = 0; i < piece.VertexCount; ++i) {
        Frame::Vertex vertex = frame.Vertices[piece.FirstVertex + i];
        vertex.Texture = slot;
        vertex.Masks = static_cast<uint8_t>(1 << placed.Channel);
        frame.Vertices.push_back(vertex);
      }
    }
  }
}

void FrameBuilder::addPiece(const DrawPiece& piece, const DrawLayer& layer, uint8_t channels) {
  const glm::vec4 seen = seenPartOf(piece, layer.ToClip);
  if (!overlap(seen, WholeScreen)) return;
  const size_t call = callFor(Frame::Call::Target::Screen, layer.ToClip, layer.IsGround, piece, seen);
  const uint8_t slot = place(call, piece, 0, seen);
  frame.Calls[call].IsMasked |= channels != 0;
  // Unlike masks, a layer's piece is drawn once, so its vertices are changed in place.
  for (uint32_t i = 0; i < piece.VertexCount; ++i) {
    frame.Vertices[piece.FirstVertex + i].Texture = slot;
    frame.Vertices[piece.FirstVertex + i].Masks = channels;
  }
}

size_t FrameBuilder::callFor(Frame::Call::Target target, const glm::mat4& toClip, bool isGround, const DrawPiece& piece,
                             const glm::vec4& seen) {
  using enum Frame::Call::Target;
  // Slots fill from the front, so an empty last slot means there is room. With one texture per
  // call, plain colours and textures can't share a call.
  const auto hasRoom = [&](const Frame::Call& call) {
    if (frame.TexturesPerCall == 1) return call.Textures[0] == piece.Surface;
    return !piece.Surface || !call.Textures.back() ||
           std::ranges::find(call.Textures, piece.Surface) != call.Textures.end();
  };
  // The first call of a mask set clears the mask texture.
  const auto takes = [&](const Frame::Call& call) {
    const bool sameTarget = call.To == target || (call.To == FreshMasks && target == Masks);
    return sameTarget && call.HasDepth == piece.IsSolid && call.IsGround == isGround && call.ToClip == toClip &&
           hasRoom(call);
  };
  const size_t count = frame.Calls.size();
  // Searches backwards through at most 64 calls: with 100 calls, from 99 down to 36. A fresh mask
  // call never joins another.
  for (size_t call = count; target != FreshMasks && call-- > 0 && call + MostPassed >= count;) {
    if (takes(frame.Calls[call])) return call;
    // Joining an earlier call draws the piece before all calls that were passed. That is only
    // allowed for flat pieces on the screen, past flat calls whose pieces they don't overlap;
    // others can join just the last call.
    const bool staysBehind = target != Screen || piece.IsSolid || frame.Calls[call].To != Screen ||
                             frame.Calls[call].HasDepth || isCovered(call, seen);
    if (staysBehind) break;
  }
  frame.Calls.push_back({.To = target,
                         .HasDepth = piece.IsSolid,
                         .IsGround = isGround,
                         .ToClip = toClip,
                         .FirstIndex = 0,
                         .IndexCount = 0});
  lastPieces.push_back(None);
  return count;
}

bool FrameBuilder::isCovered(size_t call, const glm::vec4& seen) const {
  for (size_t piece = lastPieces[call]; piece != None; piece = placed[piece].Previous) {
    if (overlap(placed[piece].Seen, seen)) return true;
  }
  return false;
}

uint8_t FrameBuilder::place(size_t index, const DrawPiece& piece, int64_t shift, const glm::vec4& seen) {
  // The pieces of a call form a chain from last to first for isCovered. The exchange makes this
  // piece the new end and stores the former end as its Previous.
  placed.push_back({&piece, shift, seen, index, std::exchange(lastPieces[index], placed.size())});
  Frame::Call& call = frame.Calls[index];
  call.IsClipped |= piece.IsClipped;
  call.HasLimits |= piece.HasLimits;
  call.HasPlainColors |= !piece.Surface;
  call.IndexCount += piece.IndexCount;
  if (!piece.Surface) return Frame::PlainColor;
  // Finds the texture's slot or the first empty one. callFor has made sure that one exists.
  const auto slot =
      std::ranges::find_if(call.Textures, [&](const Texture* known) { return !known || known == piece.Surface; });
  *slot = piece.Surface;
  return static_cast<uint8_t>(slot - call.Textures.begin());
}

/// Writes the indices of each draw call one after the other, in the order of its pieces.
void FrameBuilder::collectIndices() {
  uint32_t count = 0;
  for (Frame::Call& call : frame.Calls) {
    // Calls with 6 and 12 indices start at 0 and 6.
    call.FirstIndex = count;
    count += call.IndexCount;
  }
  frame.Indices.resize(count);
  std::vector<uint32_t> next;
  for (const Frame::Call& call : frame.Calls) next.push_back(call.FirstIndex);
  // Pieces of different calls are mixed here, so each call has its own write position in next.
  for (const PlacedPiece& piece : placed) {
    for (const uint32_t index : indices.subspan(piece.Piece->FirstIndex, piece.Piece->IndexCount)) {
      frame.Indices[next[piece.Call]++] = static_cast<uint32_t>(index + piece.Shift);
    }
  }
}

}  // namespace engine
