#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/graphics/GlyphAtlas.h"

namespace engine {

class DrawList;
class TextLayout;

/// Draws the letters of one text as sharp as the screen can show them.
class TextPainter {
public:
  /// The matrix leads from the text to the screen with its edges at -1 and 1.
  TextPainter(DrawList& list, GlyphAtlas& glyphs, const TextLayout& text, const glm::mat4& place,
              const glm::mat4& toClip, const glm::vec2& screen);

  void Paint(const glm::vec4& tint);

private:
  glm::vec2 toPixels(const glm::vec2& point) const;
  /// All letters in one colour, or in their own.
  void paintLetters(const glm::vec4* color, const glm::vec4& tint, const glm::vec2& offset, float outline);

  DrawList& list;
  GlyphAtlas& glyphs;
  const TextLayout& text;
  const glm::mat4& place;
  glm::mat4 toClip;
  glm::vec2 screen;
  /// Whether letters stand on whole pixels: neither turned nor tilted.
  bool isUpright = false;
  /// Pixels per unit of the text.
  float scale = 1;
  /// Quarters of a pixel.
  uint16_t glyphSize = 0;
  /// Units of the text for a pixel of a letter.
  float unit = 1;
};

}  // namespace engine
