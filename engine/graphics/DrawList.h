#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <limits>
#include <memory>
#include <span>
#include <vector>

#include "engine/graphics/Frame.h"
#include "engine/graphics/FrameBuilder.h"
#include "engine/graphics/Rect.h"

namespace engine {

class GlyphAtlas;
class Mesh;
class Pictures;
class TextLayout;
class Texture;
struct Picture;

/// Everything that a frame shows, collected in the order of drawing. Neighbours become one draw call wherever they can:
/// clip areas, masks and textures go with the corners, so that only another matrix or many textures begin a new one.
class DrawList {
public:
  /// A corner of a triangle: where it lies on the canvas, and where on its texture, from 0 to 1 and from the top.
  struct Corner {
    glm::vec3 Position;
    glm::vec2 Uv{0};
    glm::vec4 Color{1};
  };

  /// What a layer lies in. Everything of the world is drawn before everything on the screen.
  enum class Space { World, Screen };

  enum class Blend {
    Cover,
    /// Adds its light to what is behind.
    Glow,
  };

  explicit DrawList(Pictures& pictures);
  ~DrawList();
  DrawList(const DrawList&) = delete;
  DrawList& operator=(const DrawList&) = delete;

  /// Where the processor draws, a draw call has one texture.
  int TexturesPerCall = Frame::TexturesAtOnce;
  /// Layers of the world up to this order are the ground.
  int GroundOrder = std::numeric_limits<int>::min();
  /// How many pixels of the screen one pixel of the ground covers on a side.
  int GroundPixel = 1;

  /// Begins a new frame for a screen of that many pixels.
  void Begin(const glm::vec2& screen);

  static constexpr float Beneath = std::numeric_limits<float>::infinity();

  /// What follows lies on a canvas with this matrix, which leads to the screen with its edges at -1 and 1. Lower orders
  /// are drawn first, of equal ones the farther ones, then as they come.
  void BeginLayer(Space space, int order, const glm::mat4& toClip, float distance = Beneath);

  /// Of the layer that is open.
  const glm::mat4& LayerToClip() const { return layers[layerCount - 1].ToClip; }
  /// In pixels of that layer.
  glm::vec2 Screen() const { return screen / static_cast<float>(layers[layerCount - 1].IsGround ? GroundPixel : 1); }

  /// Only what lies in this area of the canvas is seen, until PopClip. Areas within areas are cut to each other.
  void PushClip(const Rect& area);
  void PopClip();

  /// What is drawn between BeginMask and EndMask is not seen itself: where it is, the things that follow are seen,
  /// until PopMask. Masks may lie within masks, and their edges are as soft as their pictures.
  void BeginMask();
  void EndMask();
  void PopMask();

  /// Triangles, three indices each. Without a texture they have plain colours.
  void AddMesh(const Texture* texture, std::span<const Corner> corners, std::span<const uint16_t> indices,
               Blend blend = Blend::Cover);
  /// A part of a texture, counted from its top, over an area, which the matrix places on the canvas.
  void AddPart(const Texture* texture, const Rect& part, const glm::mat4& place, const Rect& area,
               const glm::vec4& color = glm::vec4(1));
  /// The whole picture.
  void AddPicture(const Picture& picture, const glm::mat4& place, const Rect& area,
                  const glm::vec4& color = glm::vec4(1));
  /// The picture's borders keep their size times the scale, and only the rest stretches.
  void AddSliced(const Picture& picture, const glm::mat4& place, const Rect& area,
                 const glm::vec4& color = glm::vec4(1), float borderScale = 1, bool fillsCenter = true);
  /// Letters with their outline and shadow, and the icons among them. Templates are left to who asked for them.
  void AddText(const TextLayout& text, const glm::mat4& place, const glm::vec4& tint = glm::vec4(1));

  /// A body, lit from the left and from where the players sit. Bodies hide what is behind them of other bodies, and
  /// cover all that was drawn before. The outline is as wide as it says on the canvas. Where a picture on it is clear,
  /// there is nothing.
  void AddSolid(const Mesh& mesh, const glm::mat4& place, const glm::vec4& color, const Picture* picture = nullptr,
                float outline = 0, const glm::vec4& outlineColor = {0, 0, 0, 1});

  /// Sorts the layers and joins what can be drawn at once. Valid until the next Begin.
  const Frame& Finish();
  /// Whether the finished frame looks like the one before it.
  bool IsRepeated() const;

private:
  /// For what covers that area of the canvas.
  DrawPiece& openPiece(const Texture* surface, bool isSolid, const glm::vec4& area);
  void closePiece(DrawPiece& piece);
  const glm::vec4& clip() const { return clips.back(); }
  bool isEnlarged(const Picture& picture, const glm::mat4& place, const Rect& area) const;
  bool isSeen(const glm::vec2& low, const glm::vec2& high) const;

  Pictures& pictures;
  std::unique_ptr<GlyphAtlas> glyphs;
  glm::vec2 screen{0};
  /// Only the first ones are in use, the others keep their memory.
  std::vector<DrawLayer> layers;
  size_t layerCount = 0;
  std::vector<glm::vec4> clips;
  /// What the screen shows of the layer's canvas, where that can be told.
  glm::vec4 window;
  std::vector<DrawMask> masks;
  int openMask = -1;
  int currentMask = -1;
  std::vector<uint32_t> indices;
  Frame frame;
  Frame last;
};

}  // namespace engine
