#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/graphics/TextStyle.h"

namespace engine {

class Fonts;
class FontFace;

/// One glyph: a letter, a part of one, or a ligature.
struct TextGlyph {
  const FontFace* Face;
  uint32_t Index;
  /// The glyph's origin on the base line.
  glm::vec2 Position;
  glm::vec4 Color;
  bool Bold;
  bool Italic;
};

struct TextLine {
  /// Range of bytes in the shown text, without the line break.
  size_t Begin;
  size_t End;
  /// The area of the line, as high as the font.
  Rect Area;
};

/// An icon or a small template within a line.
struct TextBox {
  enum class Kind { Icon, Prefab };

  Kind Content;
  std::string Name;
  Rect Area;
  glm::vec4 Tint{1};
};

/// Returns width and height of a box, as multiples of the font's size.
using TextBoxSizes = std::function<glm::vec2(TextBox::Kind, std::string_view name)>;

/// A text that is broken into lines and placed in an area. The layout needs fonts, but no screen.
class TextLayout {
public:
  static constexpr float Unlimited = std::numeric_limits<float>::infinity();

  TextLayout() = default;
  /// The size of the area may be Unlimited; the text then begins at its corner. Without `boxSizes`, boxes are squares
  /// of the font's size.
  TextLayout(Fonts& fonts, std::string_view text, const TextStyle& style, const Rect& area,
             const TextBoxSizes& boxSizes = nullptr);

  /// Width of the longest visible line, and height of all lines.
  const glm::vec2& Size() const { return size; }
  /// The font size of the layout, also if best fit has chosen it.
  float FontSize() const { return fontSize; }
  const TextStyle& Style() const { return style; }
  /// The shown text: without tags, with a U+FFFC for each box.
  const std::string& Text() const { return text; }

  const std::vector<TextLine>& Lines() const { return lines; }
  const std::vector<TextGlyph>& Glyphs() const { return glyphs; }
  const std::vector<TextBox>& Boxes() const { return boxes; }
  std::vector<TextBox>& Boxes() { return boxes; }

  /// The place of a caret before this byte of the shown text: a rectangle without width, as high as the line.
  Rect CaretAt(size_t byte) const;
  /// The byte of the shown text before which a caret is nearest to the point.
  size_t ByteAt(const glm::vec2& point) const;

private:
  friend class TextSetter;

  /// A possible place of the caret.
  struct Stop {
    size_t Byte;
    size_t Line;
    float X;
  };

  TextStyle style;
  float fontSize = 0;
  std::string text;
  glm::vec2 size{0};
  std::vector<TextLine> lines;
  std::vector<TextGlyph> glyphs;
  std::vector<TextBox> boxes;
  std::vector<Stop> stops;
};

}  // namespace engine
