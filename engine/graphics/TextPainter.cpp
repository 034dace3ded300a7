#include "engine/graphics/TextPainter.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/TextLayout.h"

namespace engine {

namespace {

constexpr float Quarters = 4;
/// The greatest size at which glyphs are rendered, in pixels. Larger ones are stretched.
constexpr float LargestSize = 400;
/// The greatest size, in pixels, at which letters stand on quarters of a pixel, so that their distances look even.
constexpr float LargestShiftedSize = 40;
/// The number of steps per doubling to which the size of rotated or tilted text is rounded, so that a moving camera
/// doesn't need new glyphs in each frame.
constexpr float StepsPerDoubling = 4;
/// Width and height of the box that is drawn for a letter without a font, as parts of the font's size.
constexpr glm::vec2 MissingLetterSize{0.5f, 0.7f};

}  // namespace

TextPainter::TextPainter(DrawList& list, GlyphAtlas& glyphs, const TextLayout& text, const glm::mat4& place,
                         const glm::mat4& toClip, const glm::vec2& screen)
    : list(list), glyphs(glyphs), text(text), place(place), toClip(toClip), screen(screen) {
  const glm::vec2 middle = text.Lines().empty() ? glm::vec2(0) : text.Lines().front().Area.Center();
  const glm::vec2 right = toPixels(middle + glm::vec2(1, 0)) - toPixels(middle);
  const glm::vec2 up = toPixels(middle + glm::vec2(0, 1)) - toPixels(middle);
  scale = std::max(glm::length(right), glm::length(up));
  const float skew = std::max({std::abs(right.y), std::abs(up.x), std::abs(right.x - up.y)});
  const bool isFlat = toClip[0].w == 0 && toClip[1].w == 0;
  isUpright = isFlat && right.x > 0 && skew < 0.001f * scale;

  float pixels = std::min(text.FontSize() * scale, LargestSize);
  if (!isUpright && pixels > 1) {
    pixels = std::exp2(std::ceil(std::log2(pixels) * StepsPerDoubling) / StepsPerDoubling);
  }
  glyphSize = static_cast<uint16_t>(std::lround(pixels * Quarters));
  unit = text.FontSize() * Quarters / std::max<float>(glyphSize, 1);
}

glm::vec2 TextPainter::toPixels(const glm::vec2& point) const {
  const glm::vec4 clip = toClip * glm::vec4(point, 0, 1);
  return (glm::vec2(clip) / clip.w + 1.0f) * 0.5f * screen;
}

void TextPainter::Paint(const glm::vec4& tint) {
  if (glyphSize == 0 || !std::isfinite(scale)) return;
  const TextStyle& style = text.Style();
  const glm::vec4 see(1, 1, 1, tint.a);
  if (style.ShadowOffset != glm::vec2(0)) {
    paintLetters(&style.ShadowColor, see, style.ShadowOffset, style.OutlineWidth);
  }
  if (style.OutlineWidth > 0) paintLetters(&style.OutlineColor, see, {0, 0}, style.OutlineWidth);
  paintLetters(nullptr, tint, {0, 0}, 0);
}

void TextPainter::paintLetters(const glm::vec4* color, const glm::vec4& tint, const glm::vec2& offset, float outline) {
  const bool isShifted = isUpright && glyphSize <= LargestShiftedSize * Quarters;
  const float step = isShifted ? Quarters : 1;
  const auto outlineSize = static_cast<uint16_t>(std::lround(outline / unit * Quarters));
  const glm::vec2 origin = toPixels({0, 0});
  for (const TextGlyph& letter : text.Glyphs()) {
    glm::vec2 pen = letter.Position + offset;
    uint8_t shift = 0;
    if (isUpright) {
      const glm::vec2 pixel = origin + pen * scale;
      const float column = std::round(pixel.x * step) / step;
      const float whole = std::floor(column);
      shift = static_cast<uint8_t>((column - whole) * Quarters);
      pen = (glm::vec2(whole, std::round(pixel.y)) - origin) / scale;
    }
    const glm::vec4 paint = (color ? *color : letter.Color) * tint;
    if (!letter.Face) {
      list.AddPart(nullptr, {}, place, {pen, text.FontSize() * MissingLetterSize}, paint);
      continue;
    }
    const GlyphAtlas::Glyph& glyph =
        glyphs.Find({letter.Face, letter.Index, glyphSize, outlineSize, shift, letter.Bold, letter.Italic});
    if (!glyph.Surface) continue;
    const Rect area{pen + glyph.Offset * unit, glyph.Size * unit};
    list.AddPart(glyph.Surface, glyph.Place, place, area, paint);
  }
}

}  // namespace engine
