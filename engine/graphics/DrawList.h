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

/// Collects everything that a frame shows, in the order of drawing. Neighbouring pieces share a draw call where
/// possible: clip areas, masks and texture numbers are stored in the vertices, so that only another matrix or too many
/// textures need a new call.
class DrawList {
public:
  /// A vertex of a triangle. Position is on the canvas; Uv on the texture, from 0 to 1 and from its upper-left corner.
  struct Corner {
    glm::vec3 Position;
    glm::vec2 Uv{0};
    glm::vec4 Color{1};
  };

  /// Where a layer lies. All layers of the world are drawn before those of the screen.
  enum class Space { World, Screen };

  enum class Blend {
    Cover,
    /// Additive blending.
    Glow,
  };

  explicit DrawList(Pictures& pictures);
  ~DrawList();
  DrawList(const DrawList&) = delete;
  DrawList& operator=(const DrawList&) = delete;

  /// How many textures a draw call may have. Only one is allowed if the processor draws instead of a graphics card.
  int TexturesPerCall = Frame::TexturesAtOnce;
  /// Layers of the world up to this order are the ground, which may be drawn with fewer pixels.
  int GroundOrder = std::numeric_limits<int>::min();
  /// The size of a pixel of the ground, in pixels of the screen.
  int GroundPixel = 1;

  /// Begins a new frame. `screen` is its size in pixels.
  void Begin(const glm::vec2& screen);

  static constexpr float Beneath = std::numeric_limits<float>::infinity();

  /// Begins a layer, to which everything is added until the next layer begins. `toClip` maps the layer's canvas to clip
  /// coordinates. Layers are drawn by rising order, then by falling distance, then as they were added.
  void BeginLayer(Space space, int order, const glm::mat4& toClip, float distance = Beneath);

  /// The matrix of the present layer.
  const glm::mat4& LayerToClip() const { return layers[layerCount - 1].ToClip; }
  /// The size of the screen in pixels of the present layer.
  glm::vec2 Screen() const { return screen / static_cast<float>(layers[layerCount - 1].IsGround ? GroundPixel : 1); }

  /// Clips everything to this area of the canvas, until PopClip. Nested areas are intersected.
  void PushClip(const Rect& area);
  void PopClip();

  /// Everything that is added between BeginMask and EndMask becomes a mask and isn't shown itself. What follows until
  /// PopMask is only visible where the mask is. Masks can be nested, and their edges are as soft as their pictures.
  void BeginMask();
  void EndMask();
  void PopMask();

  /// Adds triangles, three indices each. `texture` is null for plain colours.
  void AddMesh(const Texture* texture, std::span<const Corner> corners, std::span<const uint16_t> indices,
               Blend blend = Blend::Cover);
  /// Draws a part of a texture into an area. `part` is measured from the top of the texture; `place` maps the area to
  /// the canvas.
  void AddPart(const Texture* texture, const Rect& part, const glm::mat4& place, const Rect& area,
               const glm::vec4& color = glm::vec4(1));
  /// Draws the whole picture into an area.
  void AddPicture(const Picture& picture, const glm::mat4& place, const Rect& area,
                  const glm::vec4& color = glm::vec4(1));
  /// Draws the picture nine-sliced: its borders keep their size times `borderScale`, and only the rest is stretched.
  void AddSliced(const Picture& picture, const glm::mat4& place, const Rect& area,
                 const glm::vec4& color = glm::vec4(1), float borderScale = 1, bool fillsCenter = true);
  /// Draws the letters with their outline and shadow, and the icons between them. Templates in the text are drawn by
  /// the Label that made them.
  void AddText(const TextLayout& text, const glm::mat4& place, const glm::vec4& tint = glm::vec4(1));

  /// Draws a lit 3D mesh. Meshes hide each other by depth, and cover everything that was drawn before. `outline` is a
  /// width on the canvas. Where `picture` is transparent, the mesh isn't drawn.
  void AddSolid(const Mesh& mesh, const glm::mat4& place, const glm::vec4& color, const Picture* picture = nullptr,
                float outline = 0, const glm::vec4& outlineColor = {0, 0, 0, 1});

  /// Sorts the layers and joins draw calls. The frame is valid until the next Begin.
  const Frame& Finish();
  /// Whether the finished frame looks like the one before it.
  bool IsRepeated() const;

private:
  /// Returns the piece to which something with these properties is added: the last piece, or a new one if the last
  /// doesn't fit.
  DrawPiece& openPiece(const Texture* surface, bool isSolid, const glm::vec4& area);
  void closePiece(DrawPiece& piece);
  const glm::vec4& clip() const { return clips.back(); }
  bool isEnlarged(const Picture& picture, const glm::mat4& place, const Rect& area) const;
  bool isSeen(const glm::vec2& low, const glm::vec2& high) const;

  Pictures& pictures;
  std::unique_ptr<GlyphAtlas> glyphs;
  glm::vec2 screen{0};
  /// The layers of the frame. Only the first `layerCount` are in use; the others keep their memory for later frames.
  std::vector<DrawLayer> layers;
  size_t layerCount = 0;
  std::vector<glm::vec4> clips;
  /// The visible part of the layer's canvas, where it can be computed.
  glm::vec4 window;
  std::vector<DrawMask> masks;
  int openMask = -1;
  int currentMask = -1;
  std::vector<uint32_t> indices;
  Frame frame;
  Frame last;
};

}  // namespace engine
