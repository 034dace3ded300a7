#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/graphics/GlyphAtlas.h"

namespace engine {

class DrawList;
class TextLayout;

/// Draws the glyphs of one text, rendered for the exact size that they have on the screen.
class TextPainter {
public:
  /// `place` maps the text to its canvas, `toClip` the canvas to clip coordinates.
  TextPainter(DrawList& list, GlyphAtlas& glyphs, const TextLayout& text, const glm::mat4& place,
              const glm::mat4& toClip, const glm::vec2& screen);

  void Paint(const glm::vec4& tint);

private:
  glm::vec2 toPixels(const glm::vec2& point) const;
  /// Draws all letters in one colour, or in their own if `color` is null.
  void paintLetters(const glm::vec4* color, const glm::vec4& tint, const glm::vec2& offset, float outline);

  DrawList& list;
  GlyphAtlas& glyphs;
  const TextLayout& text;
  const glm::mat4& place;
  glm::mat4 toClip;
  glm::vec2 screen;
  /// Whether the text is neither rotated nor tilted. Its letters then stand on whole pixels.
  bool isUpright = false;
  /// Pixels per unit of the text.
  float scale = 1;
  /// The size at which glyphs are rendered, in quarters of a pixel.
  uint16_t glyphSize = 0;
  /// Size of a glyph's pixel, in units of the text.
  float unit = 1;
};

}  // namespace engine
