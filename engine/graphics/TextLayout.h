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

/// A letter, or a part or a group of some.
struct TextGlyph {
  const FontFace* Face;
  uint32_t Index;
  /// Where its pen stands on the base line.
  glm::vec2 Position;
  glm::vec4 Color;
  bool Bold;
  bool Italic;
};

struct TextLine {
  /// Bytes of the shown text, without the end of line.
  size_t Begin;
  size_t End;
  /// From the left edge of its first letter, as high as the font.
  Rect Area;
};

/// A picture or a small template in a line.
struct TextBox {
  enum class Kind { Icon, Prefab };

  Kind Content;
  std::string Name;
  Rect Area;
  glm::vec4 Tint{1};
};

/// Width and height of a box, as multiples of the font's size.
using TextBoxSizes = std::function<glm::vec2(TextBox::Kind, std::string_view name)>;

/// A text that is broken into lines and set within an area. It needs fonts but no screen.
class TextLayout {
public:
  static constexpr float Unlimited = std::numeric_limits<float>::infinity();

  TextLayout() = default;
  /// Where the area is unlimited, the text begins at its corner. Without sizes, boxes are squares as high as the font's
  /// size.
  TextLayout(Fonts& fonts, std::string_view text, const TextStyle& style, const Rect& area,
             const TextBoxSizes& boxSizes = nullptr);

  /// Width of the longest line that is seen, and height of all lines.
  const glm::vec2& Size() const { return size; }
  /// The one that was chosen, for a best fit.
  float FontSize() const { return fontSize; }
  const TextStyle& Style() const { return style; }
  /// What is shown: without tags, each box a U+FFFC.
  const std::string& Text() const { return text; }

  const std::vector<TextLine>& Lines() const { return lines; }
  const std::vector<TextGlyph>& Glyphs() const { return glyphs; }
  const std::vector<TextBox>& Boxes() const { return boxes; }
  std::vector<TextBox>& Boxes() { return boxes; }

  /// Where a caret stands before that byte of the shown text: as high as the line, without a width.
  Rect CaretAt(size_t byte) const;
  /// The nearest place for a caret.
  size_t ByteAt(const glm::vec2& point) const;

private:
  friend class TextSetter;

  /// A place between two letters.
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

/// The size that a text takes where its lines may be that wide.
glm::vec2 MeasureText(Fonts& fonts, std::string_view text, const TextStyle& style, float width = TextLayout::Unlimited,
                      const TextBoxSizes& boxSizes = nullptr);

}  // namespace engine
