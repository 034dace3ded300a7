#pragma once

#include <string_view>
#include <vector>

#include "engine/graphics/Fonts.h"
#include "engine/graphics/TextLayout.h"
#include "engine/graphics/TextTags.h"

namespace engine {

/// Makes the layout of a text: it shapes the letters once, and can then break them into lines for any font size. All
/// its measures are multiples of the font's size.
class TextSetter {
public:
  TextSetter(Fonts& fonts, std::string_view text, const TextStyle& style, const TextBoxSizes& boxSizes);

  /// The largest font size, within the limits of the style, at which the text fits into the space. Where the style has
  /// no LargestSize, the text is only made smaller if that saves a line.
  float FittingSize(const glm::vec2& space) const;
  TextLayout Set(const Rect& area) { return Set(area, FittingSize(area.Size)); }
  TextLayout Set(const Rect& area, float size);

private:
  struct Shape {
    const FontFace* Face;
    uint32_t Index;
    glm::vec2 Offset;
    glm::vec4 Color;
    bool Bold;
    bool Italic;
  };
  /// Letters without a possible line break between them, or a box, or a line break.
  struct Piece {
    size_t Begin;
    size_t End;
    float Width;
    size_t FirstShape;
    size_t EndShape;
    int Box = -1;
    bool IsSpace = false;
    bool EndsLine = false;
    bool MayBreakAfter = false;
  };
  struct Line {
    size_t First;
    size_t End;
    bool HasEllipsis = false;
  };
  struct Lines {
    std::vector<Line> All;
    bool BreaksWords = false;
  };

  void shapeAll();
  void shapeRun(size_t begin, size_t end, const FontChoice& choice, const TextSpan& span, std::string_view source);
  void addBox(size_t begin, size_t end);
  void markBreaks();

  Lines breakAt(float width) const;
  std::vector<Line> breakEvenly(float width) const;
  float widthOf(const Line& line) const;
  float sizeThatSavesALine(float width) const;
  float heightOf(size_t lineCount) const;
  bool fits(float size, const glm::vec2& space) const;
  void cutOff(std::vector<Line>& lines, const glm::vec2& space);
  void shorten(Line& line, float width);
  void place(TextLayout& layout, const Line& line, glm::vec2 pen) const;

  Fonts& fonts;
  const TextStyle& style;
  const TextBoxSizes& boxSizes;
  TaggedText text;
  float ascent = 1;
  float descent = 0.3f;
  std::vector<Shape> shapes;
  std::vector<Piece> pieces;
  std::vector<glm::vec2> boxes;
  /// The piece for "…", once it is needed.
  std::vector<Piece> ellipsis;
};

}  // namespace engine
