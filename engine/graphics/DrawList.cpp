#include "engine/graphics/DrawList.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/mat2x2.hpp>
#include <glm/mat3x3.hpp>
#include <glm/matrix.hpp>
#include <utility>

#include "engine/graphics/GlyphAtlas.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/TextLayout.h"
#include "engine/graphics/TextPainter.h"
#include "engine/graphics/Texture.h"

namespace engine {

namespace {

constexpr float Far = 1e30f;
constexpr glm::vec4 Everywhere{-Far, -Far, Far, Far};
const glm::vec3 ToLight = glm::normalize(glm::vec3(-0.45f, -0.35f, -0.8f));
constexpr float Darkest = 0.5f;
constexpr float MostEnlarged = 1.1f;
constexpr float Brightest = 1.1f;

glm::vec4 cut(const glm::vec4& first, const glm::vec4& second) {
  return {glm::max(glm::vec2(first), glm::vec2(second)),
          glm::min(glm::vec2(first.z, first.w), glm::vec2(second.z, second.w))};
}

glm::vec4 joined(const glm::vec4& first, const glm::vec4& second) {
  return {glm::min(glm::vec2(first), glm::vec2(second)),
          glm::max(glm::vec2(first.z, first.w), glm::vec2(second.z, second.w))};
}

/// Whether the first area touches the second one, or a space around it that is as wide and as high as the second area.
bool areClose(const glm::vec4& first, const glm::vec4& second) {
  const glm::vec2 size(second.z - second.x, second.w - second.y);
  return second.x - size.x <= first.z && second.y - size.y <= first.w && second.z + size.x >= first.x &&
         second.w + size.y >= first.y;
}

/// The visible part of a canvas. For a tilted canvas it isn't computed, and the whole canvas counts.
glm::vec4 windowOf(const glm::mat4& toClip) {
  const bool isFlat = toClip[2][0] == 0 && toClip[2][1] == 0 && toClip[0][3] == 0 && toClip[1][3] == 0 &&
                      toClip[2][3] == 0 && toClip[3][3] == 1;
  const glm::mat2 turn(toClip);
  if (!isFlat || glm::determinant(turn) == 0) return Everywhere;
  const glm::mat2 back = glm::inverse(turn);
  const glm::vec2 middle = back * -glm::vec2(toClip[3]);
  const glm::vec2 reach = glm::abs(back[0]) + glm::abs(back[1]);
  return {middle - reach, middle + reach};
}

glm::u8vec4 bytesOf(const glm::vec4& color) {
  const glm::vec4 clamped = glm::clamp(color, 0.0f, 1.0f);
  return glm::u8vec4(glm::vec4(glm::vec3(clamped) * clamped.a, clamped.a) * 255.0f + 0.5f);
}

}  // namespace

DrawList::DrawList(Pictures& pictures) : pictures(pictures), glyphs(std::make_unique<GlyphAtlas>()) {
  Begin({1, 1});
}

DrawList::~DrawList() = default;

void DrawList::Begin(const glm::vec2& size) {
  glyphs->Trim();
  std::swap(frame, last);
  screen = size;
  layerCount = 0;
  clips.assign(1, Everywhere);
  masks.clear();
  openMask = -1;
  currentMask = -1;
  indices.clear();
  frame.Vertices.clear();
  BeginLayer(Space::World, 0, glm::mat4(1));
}

void DrawList::BeginLayer(Space space, int order, const glm::mat4& toClip, float distance) {
  if (layerCount == layers.size()) layers.emplace_back();
  DrawLayer& next = layers[layerCount++];
  next.OnScreen = space == Space::Screen;
  next.IsGround = space == Space::World && order <= GroundOrder;
  next.Order = order;
  next.Distance = distance;
  next.ToClip = toClip;
  next.Pieces.clear();
  window = windowOf(toClip);
}

bool DrawList::isSeen(const glm::vec2& low, const glm::vec2& high) const {
  const glm::vec4 seen = cut(clip(), window);
  return low.x < seen.z && low.y < seen.w && high.x >= seen.x && high.y >= seen.y;
}

void DrawList::PushClip(const Rect& area) {
  clips.push_back(cut(clip(), {area.Min, area.Max()}));
}

void DrawList::PopClip() {
  clips.pop_back();
}

void DrawList::BeginMask() {
  openMask = static_cast<int>(masks.size());
  masks.push_back({.Parent = currentMask, .ToClip = layers[layerCount - 1].ToClip, .Pieces = {}, .Area = clip()});
}

void DrawList::EndMask() {
  DrawMask& mask = masks[openMask];
  glm::vec2 low(Far);
  glm::vec2 high(-Far);
  if (!mask.Pieces.empty()) {
    for (size_t i = mask.Pieces.front().FirstVertex; i < frame.Vertices.size(); ++i) {
      low = glm::min(low, glm::vec2(frame.Vertices[i].Position));
      high = glm::max(high, glm::vec2(frame.Vertices[i].Position));
    }
  }
  mask.Area = cut(mask.Area, {low, high});
  clips.push_back(mask.Area);
  currentMask = openMask;
  openMask = -1;
}

void DrawList::PopMask() {
  clips.pop_back();
  currentMask = masks[currentMask].Parent;
}

DrawPiece& DrawList::openPiece(const Texture* surface, bool isSolid, const glm::vec4& area) {
  std::vector<DrawPiece>& pieces = openMask < 0 ? layers[layerCount - 1].Pieces : masks[openMask].Pieces;
  const auto firstVertex = static_cast<uint32_t>(frame.Vertices.size());
  const auto firstIndex = static_cast<uint32_t>(indices.size());
  const auto continues = [&](const DrawPiece& last) {
    return last.Surface == surface && last.Mask == currentMask && last.IsSolid == isSolid &&
           last.FirstIndex + last.IndexCount == firstIndex && areClose(last.Area, area);
  };
  if (pieces.empty() || !continues(pieces.back())) {
    pieces.push_back({.Surface = surface,
                      .Mask = currentMask,
                      .IsSolid = isSolid,
                      .IsClipped = false,
                      .HasLimits = false,
                      .FirstVertex = firstVertex,
                      .VertexCount = 0,
                      .FirstIndex = firstIndex,
                      .IndexCount = 0,
                      .Area = area});
  }
  pieces.back().Area = joined(pieces.back().Area, area);
  pieces.back().IsClipped |= clip() != Everywhere;
  return pieces.back();
}

void DrawList::closePiece(DrawPiece& piece) {
  piece.VertexCount = static_cast<uint32_t>(frame.Vertices.size()) - piece.FirstVertex;
  piece.IndexCount = static_cast<uint32_t>(indices.size()) - piece.FirstIndex;
}

void DrawList::AddMesh(const Texture* texture, std::span<const Corner> corners, std::span<const uint16_t> triangles,
                       Blend blend) {
  if (triangles.empty()) return;
  glm::vec2 least(Far);
  glm::vec2 most(-Far);
  for (const Corner& corner : corners) {
    least = glm::min(least, glm::vec2(corner.Position));
    most = glm::max(most, glm::vec2(corner.Position));
  }
  if (!isSeen(least, most)) return;
  const glm::vec4& seen = clip();
  DrawPiece& piece = openPiece(texture, false, {least, most});
  const auto first = static_cast<uint32_t>(frame.Vertices.size());
  for (const Corner& corner : corners) {
    frame.Vertices.push_back(
        {corner.Position, corner.Uv, bytesOf(corner.Color), seen, Frame::PlainColor, 0, blend == Blend::Glow, 0});
  }
  for (const uint16_t index : triangles) indices.push_back(first + index);
  closePiece(piece);
}

void DrawList::AddSolid(const Mesh& mesh, const glm::mat4& place, const glm::vec4& color, const Picture* picture,
                        float outline, const glm::vec4& outlineColor) {
  const glm::mat3 turn(place);
  const auto add = [&](const Texture* surface, uint8_t limits, const auto& vertexOf) {
    DrawPiece& piece = openPiece(surface, true, Everywhere);
    piece.HasLimits |= limits != 0;
    const auto first = static_cast<uint32_t>(frame.Vertices.size());
    for (const Mesh::Corner& corner : mesh.Corners()) {
      const auto [position, paint] = vertexOf(corner);
      const glm::vec2 uv = picture ? picture->Place.Min + corner.Uv * picture->Place.Size : glm::vec2(0);
      frame.Vertices.push_back({position, uv, bytesOf(paint), clip(), Frame::PlainColor, 0, 0, limits});
    }
    for (const uint16_t index : mesh.Triangles()) indices.push_back(first + index);
    closePiece(piece);
  };
  add(picture ? picture->Surface : nullptr, picture ? 2 : 0, [&](const Mesh::Corner& corner) {
    const float light = std::max(0.0f, glm::dot(glm::normalize(turn * corner.Normal), ToLight));
    const float shade = glm::mix(Darkest, Brightest, light);
    return std::pair(glm::vec3(place * glm::vec4(corner.Position, 1)), glm::vec4(glm::vec3(color) * shade, color.a));
  });
  if (outline <= 0) return;
  add(nullptr, 1, [&](const Mesh::Corner& corner) {
    const glm::vec3 grown = glm::normalize(turn * corner.Outward) * outline;
    return std::pair(glm::vec3(place * glm::vec4(corner.Position, 1)) + grown, outlineColor);
  });
}

void DrawList::AddPicture(const Picture& picture, const glm::mat4& place, const Rect& area, const glm::vec4& color) {
  const Picture& shown = picture.Closer && isEnlarged(picture, place, area) ? *picture.Closer : picture;
  AddPart(shown.Surface, shown.Place, place, area, color);
}

/// Whether the picture is drawn larger than its pixels, so that the version with more pixels is needed.
bool DrawList::isEnlarged(const Picture& picture, const glm::mat4& place, const Rect& area) const {
  const glm::mat4 toClip = LayerToClip() * place;
  const auto pixelAt = [&](const glm::vec2& point) {
    const glm::vec4 clip = toClip * glm::vec4(point, 0, 1);
    return glm::vec2(clip) / clip.w * Screen() * 0.5f;
  };
  const float width = glm::distance(pixelAt(area.Min), pixelAt({area.Max().x, area.Min.y}));
  return width > picture.Place.Size.x * static_cast<float>(picture.Surface->Size().x) * MostEnlarged;
}

void DrawList::AddPart(const Texture* texture, const Rect& part, const glm::mat4& place, const Rect& area,
                       const glm::vec4& color) {
  // This code must be fast, since most of a frame is drawn by it.
  const glm::vec3 low(place[0] * area.Min.x + place[1] * area.Min.y + place[3]);
  const glm::vec3 right(place[0] * area.Size.x);
  const glm::vec3 up(place[1] * area.Size.y);
  const glm::vec2 least = glm::min(glm::vec2(right), glm::vec2(0)) + glm::min(glm::vec2(up), glm::vec2(0));
  const glm::vec2 most = glm::max(glm::vec2(right), glm::vec2(0)) + glm::max(glm::vec2(up), glm::vec2(0));
  if (!isSeen(glm::vec2(low) + least, glm::vec2(low) + most)) return;
  const glm::vec4& seen = clip();
  DrawPiece& piece = openPiece(texture, false, {glm::vec2(low) + least, glm::vec2(low) + most});
  const auto first = static_cast<uint32_t>(frame.Vertices.size());
  const glm::vec2 end = part.Max();
  const glm::u8vec4 paint = bytesOf(color);
  const auto corner = [&](const glm::vec3& position, const glm::vec2& uv) {
    return Frame::Vertex{position, uv, paint, seen, Frame::PlainColor, 0, 0, 0};
  };
  const Frame::Vertex corners[] = {corner(low, {part.Min.x, end.y}), corner(low + right, end),
                                   corner(low + right + up, {end.x, part.Min.y}), corner(low + up, part.Min)};
  frame.Vertices.insert(frame.Vertices.end(), std::begin(corners), std::end(corners));
  const uint32_t triangles[] = {first, first + 1, first + 2, first + 2, first + 3, first};
  indices.insert(indices.end(), std::begin(triangles), std::end(triangles));
  closePiece(piece);
}

void DrawList::AddSliced(const Picture& picture, const glm::mat4& place, const Rect& area, const glm::vec4& color,
                         float borderScale, bool fillsCenter) {
  // If the borders don't fit into the area, they are scaled down together.
  const glm::vec2 low = glm::vec2(picture.Border) * borderScale;
  const glm::vec2 high = glm::vec2(picture.Border.z, picture.Border.w) * borderScale;
  const glm::vec2 shrink = glm::min(glm::vec2(1), area.Size / glm::max(low + high, glm::vec2(1e-6f)));
  const glm::vec2 edges[] = {area.Min, area.Min + low * shrink, area.Max() - high * shrink, area.Max()};
  const glm::vec2 part = picture.Place.Size / picture.Size;
  const glm::vec2 start{picture.Place.Min.x, picture.Place.Max().y};
  const glm::vec2 end{picture.Place.Max().x, picture.Place.Min.y};
  const glm::vec2 up{1, -1};
  const glm::vec2 uvs[] = {start, start + up * glm::vec2(picture.Border) * part,
                           end - up * glm::vec2(picture.Border.z, picture.Border.w) * part, end};
  std::array<Corner, 16> corners;
  std::array<uint16_t, 54> triangles;
  size_t count = 0;
  for (uint16_t y = 0; y < 4; ++y) {
    for (uint16_t x = 0; x < 4; ++x) {
      const uint16_t corner = y * 4 + x;
      corners[corner] = {place * glm::vec4(edges[x].x, edges[y].y, 0, 1), {uvs[x].x, uvs[y].y}, color};
      const bool isEmpty = x == 3 || y == 3 || edges[x].x >= edges[x + 1].x || edges[y].y >= edges[y + 1].y;
      if (isEmpty || (x == 1 && y == 1 && !fillsCenter)) continue;
      for (const int offset : {0, 1, 5, 5, 4, 0}) triangles[count++] = corner + offset;
    }
  }
  AddMesh(picture.Surface, corners, std::span(triangles).first(count));
}

void DrawList::AddText(const TextLayout& text, const glm::mat4& place, const glm::vec4& tint) {
  TextPainter(*this, *glyphs, text, place, LayerToClip() * place, Screen()).Paint(tint);
  for (const TextBox& box : text.Boxes()) {
    if (box.Content == TextBox::Kind::Icon)
      AddPicture(pictures.Find(box.Name), place, box.Area, box.Tint * glm::vec4(1, 1, 1, tint.a));
  }
}

const Frame& DrawList::Finish() {
  frame.Screen = screen;
  frame.GroundPixel = GroundPixel;
  frame.TexturesPerCall = TexturesPerCall;
  FrameBuilder(std::span(layers).first(layerCount), masks, indices, frame).Build();
  frame.Surfaces = 0;
  for (const Frame::Call& call : frame.Calls) {
    for (const Texture* texture : call.Textures) {
      if (texture) frame.Surfaces = frame.Surfaces * 31 + texture->Id() * 1009 + texture->Revision();
    }
  }
  return frame;
}

bool DrawList::IsRepeated() const {
  const auto areSame = [](const auto& first, const auto& second) {
    return first.size() == second.size() &&
           (first.empty() || std::memcmp(first.data(), second.data(), first.size() * sizeof(first[0])) == 0);
  };
  return frame.Screen == last.Screen && frame.Surfaces == last.Surfaces && frame.Calls == last.Calls &&
         areSame(frame.Indices, last.Indices) && areSame(frame.Vertices, last.Vertices);
}

}  // namespace engine
