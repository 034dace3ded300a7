#include "engine/graphics/DrawList.h"

#include <algorithm>
#include <array>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/mat3x3.hpp>

#include "engine/graphics/GlyphAtlas.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/TextLayout.h"
#include "engine/graphics/TextPainter.h"

namespace engine {

namespace {

constexpr float Far = 1e30f;
constexpr glm::vec4 Everywhere{-Far, -Far, Far, Far};
const glm::vec3 ToLight = glm::normalize(glm::vec3(-0.45f, -0.35f, -0.8f));
constexpr float Darkest = 0.5f;
constexpr float Brightest = 1.1f;

glm::vec4 cut(const glm::vec4& first, const glm::vec4& second) {
  return {glm::max(glm::vec2(first), glm::vec2(second)),
          glm::min(glm::vec2(first.z, first.w), glm::vec2(second.z, second.w))};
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

void DrawList::BeginLayer(Space space, int order, const glm::mat4& toClip) {
  if (layerCount == layers.size()) layers.emplace_back();
  DrawLayer& next = layers[layerCount++];
  next.OnScreen = space == Space::Screen;
  next.Order = order;
  next.ToClip = toClip;
  next.Pieces.clear();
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

DrawPiece& DrawList::openPiece(const Texture* surface, bool isSolid) {
  std::vector<DrawPiece>& pieces = openMask < 0 ? layers[layerCount - 1].Pieces : masks[openMask].Pieces;
  const auto firstVertex = static_cast<uint32_t>(frame.Vertices.size());
  const auto firstIndex = static_cast<uint32_t>(indices.size());
  const auto continues = [&](const DrawPiece& last) {
    return last.Surface == surface && last.Mask == currentMask && last.IsSolid == isSolid &&
           last.FirstIndex + last.IndexCount == firstIndex;
  };
  if (pieces.empty() || !continues(pieces.back())) {
    pieces.push_back({surface, currentMask, isSolid, firstVertex, 0, firstIndex, 0});
  }
  return pieces.back();
}

void DrawList::closePiece(DrawPiece& piece) {
  piece.VertexCount = static_cast<uint32_t>(frame.Vertices.size()) - piece.FirstVertex;
  piece.IndexCount = static_cast<uint32_t>(indices.size()) - piece.FirstIndex;
}

void DrawList::AddMesh(const Texture* texture, std::span<const Corner> corners, std::span<const uint16_t> triangles,
                       Blend blend) {
  const glm::vec4& seen = clip();
  if (seen.x >= seen.z || seen.y >= seen.w || triangles.empty()) return;
  DrawPiece& piece = openPiece(texture, false);
  const auto first = static_cast<uint32_t>(frame.Vertices.size());
  for (const Corner& corner : corners) {
    frame.Vertices.push_back(
        {corner.Position, corner.Uv, bytesOf(corner.Color), seen, Frame::PlainColor, 0, blend == Blend::Glow, 0});
  }
  for (const uint16_t index : triangles) indices.push_back(first + index);
  closePiece(piece);
}

void DrawList::AddSolid(const Mesh& mesh, const glm::mat4& place, const glm::vec4& color, float outline,
                        const glm::vec4& outlineColor) {
  DrawPiece& piece = openPiece(nullptr, true);
  const glm::mat3 turn(place);
  const auto add = [&](bool isOutline, const auto& vertexOf) {
    const auto first = static_cast<uint32_t>(frame.Vertices.size());
    for (const Mesh::Corner& corner : mesh.Corners()) {
      const auto [position, paint] = vertexOf(corner);
      frame.Vertices.push_back({position, {}, bytesOf(paint), clip(), Frame::PlainColor, 0, 0, isOutline});
    }
    for (const uint16_t index : mesh.Triangles()) indices.push_back(first + index);
  };
  add(false, [&](const Mesh::Corner& corner) {
    const float light = std::max(0.0f, glm::dot(glm::normalize(turn * corner.Normal), ToLight));
    const float shade = glm::mix(Darkest, Brightest, light);
    return std::pair(glm::vec3(place * glm::vec4(corner.Position, 1)), glm::vec4(glm::vec3(color) * shade, color.a));
  });
  if (outline > 0) {
    add(true, [&](const Mesh::Corner& corner) {
      const glm::vec3 grown = glm::normalize(turn * corner.Outward) * outline;
      return std::pair(glm::vec3(place * glm::vec4(corner.Position, 1)) + grown, outlineColor);
    });
  }
  closePiece(piece);
}

void DrawList::AddPicture(const Picture& picture, const glm::mat4& place, const Rect& area, const glm::vec4& color) {
  AddPart(picture.Surface, picture.Place, place, area, color);
}

void DrawList::AddPart(const Texture* texture, const Rect& part, const glm::mat4& place, const Rect& area,
                       const glm::vec4& color) {
  const glm::vec4& seen = clip();
  if (seen.x >= seen.z || seen.y >= seen.w) return;
  // Most of a frame goes through here.
  DrawPiece& piece = openPiece(texture, false);
  const auto first = static_cast<uint32_t>(frame.Vertices.size());
  const glm::vec3 low(place[0] * area.Min.x + place[1] * area.Min.y + place[3]);
  const glm::vec3 right(place[0] * area.Size.x);
  const glm::vec3 up(place[1] * area.Size.y);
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
  // Borders that do not fit into the area shrink together.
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
  TextPainter(*this, *glyphs, text, place, layers[layerCount - 1].ToClip * place, screen).Paint(tint);
  for (const TextBox& box : text.Boxes()) {
    if (box.Content == TextBox::Kind::Icon)
      AddPicture(pictures.Find(box.Name), place, box.Area, box.Tint * glm::vec4(1, 1, 1, tint.a));
  }
}

const Frame& DrawList::Finish() {
  frame.Screen = screen;
  FrameBuilder(std::span(layers).first(layerCount), masks, indices, frame).Build();
  return frame;
}

}  // namespace engine
