/*
 * Turns a tagged text into pieces with widths, then into lines, then into placed glyphs, boxes and
 * caret stops. The constructor fills the pieces in the order of the text and marks where lines may
 * break. Choosing a size and setting the text afterwards only regroup these pieces, which is cheap
 * since widths are multiples of the font's size: a space is divided by the size before lines are
 * broken, and results are multiplied by it when they are placed. Lines refer to pieces, and pieces
 * to shapes, by index.
 */
#include "engine/graphics/TextSetter.h"

#include <hb.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/graphics/Letters.h"
#include "engine/storage/Utf8.h"

namespace engine {

namespace {

/// Half the height of a capital letter, as a part of the font's size. Boxes are centred there.
constexpr float MiddleOfLetters = 0.36f;
/// By how much a text may exceed its space, as a part of the font's size. Without this tolerance, rounding could wrap a
/// text whose element has just the width that the text needs.
constexpr float Tolerance = 0.002f;
constexpr std::string_view Ellipsis = "...";
/// The width of a letter where no font is installed, as a part of the font's size.
constexpr float PlaceholderWidth = 0.6f;
/// Texts with more lines than this are paragraphs, whose lines aren't evened out.
constexpr size_t MostEvenLines = 5;
// Each step halves the range of possible widths, so eight leave 1/256 of the full width.
constexpr int EveningSteps = 8;

/// Emoji modifiers for the colour of the skin. They are left out, since emoji are drawn in the colour of the text.
constexpr bool isSkinTone(char32_t letter) {
  return letter >= U'\U0001F3FB' && letter <= U'\U0001F3FF';
}

}  // namespace

// The fonts, the style and boxSizes are kept as references and must outlive the setter. Without a
// main font, ascent and descent keep their defaults.
TextSetter::TextSetter(Fonts& fonts, std::string_view source, const TextStyle& style, const TextBoxSizes& boxSizes)
    : fonts(fonts), style(style), boxSizes(boxSizes), text(ReadTags(source, style)) {
  if (const FontFace* main = fonts.Main(style.Font)) {
    ascent = main->Ascent();
    descent = main->Descent();
  }
  shapeAll();
  markBreaks();
}

// Cuts the text into runs of one span and one font face, since shapeRun takes a single one of
// each. Spans must begin at different letters, in ascending order, because at most one is entered
// per letter.
void TextSetter::shapeAll() {
  const auto letters = ReadLetters(text.Text);
  const auto endOf = [&](size_t letter) {
    return letter + 1 < letters.size() ? letters[letter + 1].Byte : text.Text.size();
  };
  size_t span = 0;
  size_t runBegin = 0;
  FontChoice run{};
  bool isOpen = false;
  const auto close = [&](size_t end) {
    // Uses the current span, so a run has to be closed before the span advances.
    if (isOpen) shapeRun(runBegin, end, run, text.Spans[span], text.Text);
    isOpen = false;
  };
  for (size_t i = 0; i < letters.size(); ++i) {
    const auto [code, byte] = letters[i];
    if (span + 1 < text.Spans.size() && byte == text.Spans[span + 1].Begin) {
      close(byte);
      ++span;
    }
    if (code == '\n' || code == TaggedText::BoxLetter) {
      close(byte);
      if (code == '\n') {
        pieces.push_back(
            {.Begin = byte, .End = endOf(i), .Width = 0, .FirstShape = 0, .EndShape = 0, .EndsLine = true});
      } else {
        addBox(byte, endOf(i));
      }
      continue;
    }
    if (isSkinTone(code)) {
      close(byte);
      // The modifier keeps a piece without width or glyphs, so that its bytes still belong to the
      // line.
      pieces.push_back({.Begin = byte, .End = endOf(i), .Width = 0, .FirstShape = 0, .EndShape = 0});
      continue;
    }
    const FontChoice choice = fonts.Choose(style.Font, text.Spans[span].Bold, text.Spans[span].Italic, code);
    if (isOpen && choice.Face != run.Face) close(byte);
    if (!isOpen) {
      runBegin = byte;
      run = choice;
      isOpen = true;
    }
  }
  close(text.Text.size());
}

void TextSetter::shapeRun(size_t begin, size_t end, const FontChoice& choice, const TextSpan& span,
                          std::string_view source) {
  // Glyphs of the same cluster share a piece. A new piece first reaches to the end of the run and
  // is cut back when the next one begins: in "ab", the piece of "a" has the bytes 0 to 2 until "b"
  // makes them 0 to 1.
  const auto add = [&](size_t byte, uint32_t glyph, const glm::vec2& offset, float width) {
    if (pieces.empty() || pieces.back().Begin != byte) {
      if (!pieces.empty() && pieces.back().Begin >= begin) pieces.back().End = byte;
      pieces.push_back({.Begin = byte, .End = end, .Width = 0, .FirstShape = shapes.size(), .EndShape = shapes.size()});
    }
    Piece& piece = pieces.back();
    shapes.push_back({choice.Face, glyph, offset + glm::vec2(piece.Width, 0), span.Color, choice.ThickenedBold,
                      choice.SlantedItalic});
    piece.Width += width;
    piece.EndShape = shapes.size();
  };
  if (!choice.Face) {
    for (const Letter& letter : ReadLetters(source.substr(begin, end - begin))) {
      // ReadLetters counts from the start of the substring, hence the added begin.
      add(begin + letter.Byte, 0, {0, 0}, PlaceholderWidth);
    }
    return;
  }
  const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
  // HarfBuzz gets the whole source and a range, so that it sees the neighbouring letters and its
  // clusters are bytes of the source, not of the run.
  hb_buffer_add_utf8(buffer.get(), source.data(), static_cast<int>(source.size()), static_cast<unsigned>(begin),
                     static_cast<int>(end - begin));
  hb_buffer_guess_segment_properties(buffer.get());
  // Left to right keeps the clusters ascending, which the cutting back in add relies on.
  hb_buffer_set_direction(buffer.get(), HB_DIRECTION_LTR);
  // No ligatures in typed text, so that the caret can stand between any two letters.
  const hb_feature_t separate{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
  hb_shape(choice.Face->Shapes(), buffer.get(), &separate, style.ReadsTags ? 0 : 1);

  unsigned count = 0;
  const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer.get(), &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer.get(), &count);
  const auto scaled = [](hb_position_t units) { return static_cast<float>(units) / FontFace::EmUnits; };
  for (unsigned i = 0; i < count; ++i) {
    add(glyphs[i].cluster, glyphs[i].codepoint, {scaled(positions[i].x_offset), scaled(positions[i].y_offset)},
        scaled(positions[i].x_advance));
  }
}

// Box letters and text.Boxes are matched by their order alone, so this must run exactly once per
// box letter, from first to last.
void TextSetter::addBox(size_t begin, size_t end) {
  const TextBox& box = text.Boxes[boxes.size()];
  const glm::vec2 size = boxSizes ? boxSizes(box.Content, box.Name) : glm::vec2(1);
  pieces.push_back({.Begin = begin,
                    .End = end,
                    .Width = size.x,
                    .FirstShape = 0,
                    .EndShape = 0,
                    .Box = static_cast<int>(boxes.size())});
  boxes.push_back(size);
}

// Walks through letters and pieces side by side. After the inner loop, next is the first letter
// behind the piece, so the one before it is the piece's last. The final piece gets no break.
void TextSetter::markBreaks() {
  const auto letters = ReadLetters(text.Text);
  size_t next = 0;
  for (Piece& piece : pieces) {
    while (next < letters.size() && letters[next].Byte < piece.End) ++next;
    if (next == 0) continue;
    const char32_t last = letters[next - 1].Code;
    piece.IsSpace = IsSpace(last);
    piece.MayBreakAfter = next < letters.size() && MayBreakBetween(last, letters[next].Code);
  }
}

// Fills each line greedily and returns to the last break once a piece is too wide. Example: for
// "ab cdef" with pieces of width 1, a width of 5 and a break after the space, "e" would reach 6,
// so the line ends after the space and "c" is measured again in the next one.
TextSetter::Lines TextSetter::breakAt(float width) const {
  Lines lines;
  size_t first = 0;
  size_t lastBreak = 0;
  float x = 0;
  for (size_t i = 0; i < pieces.size(); ++i) {
    const Piece& piece = pieces[i];
    if (piece.EndsLine) {
      lines.All.push_back({first, i});
      first = i + 1;
      x = 0;
      continue;
    }
    // Spaces never wrap and may stand beyond the edge. Requiring i > first gives each line at
    // least one piece, without which the loop would not advance.
    if (style.Wraps && !piece.IsSpace && i > first && x + piece.Width > width + Tolerance) {
      const bool atWord = lastBreak > first;
      lines.BreaksWords |= !atWord;
      const size_t end = atWord ? lastBreak : i;
      lines.All.push_back({first, end});
      first = end;
      x = 0;
      i = end - 1;
      continue;
    }
    x += piece.Width;
    if (piece.MayBreakAfter) lastBreak = i + 1;
  }
  // Added even if empty, so that an empty text, or one that ends with a line break, still has a
  // line for the caret.
  lines.All.push_back({first, pieces.size()});
  return lines;
}

// Searches for the narrowest width that needs no more lines. Example: four words of two letters,
// with letters and spaces 1 wide, fill a width of 8 as three and one. Width 4 gives four lines and
// is too narrow; 6 keeps two lines, with two words in each.
std::vector<TextSetter::Line> TextSetter::breakEvenly(float width) const {
  Lines lines = breakAt(width);
  const bool isEven = style.HasEvenLines || static_cast<int>(style.Alignment) % 3 == 1;
  if (!isEven || std::isinf(width) || lines.All.size() < 2 || lines.All.size() > MostEvenLines || lines.BreaksWords)
    return lines.All;
  float tooNarrow = 0;
  for (int step = 0; step < EveningSteps; ++step) {
    const float middle = (tooNarrow + width) / 2;
    Lines narrower = breakAt(middle);
    if (narrower.All.size() > lines.All.size() || narrower.BreaksWords) {
      tooNarrow = middle;
    } else {
      width = middle;
      lines = std::move(narrower);
    }
  }
  return lines.All;
}

float TextSetter::widthOf(const Line& line) const {
  size_t end = line.End;
  while (end > line.First && pieces[end - 1].IsSpace && !line.HasEllipsis) --end;
  float width = line.HasEllipsis ? ellipsis.front().Width : 0;
  for (size_t i = line.First; i < end; ++i) width += pieces[i].Width;
  return width;
}

// Line spacing counts only between lines: with ascent 1, descent 0.3 and spacing 1.2, three lines
// are 1.3 * (1 + 2 * 1.2) = 4.42 high.
float TextSetter::heightOf(size_t lineCount) const {
  return (ascent + descent) * (1 + (static_cast<float>(lineCount) - 1) * style.LineSpacing);
}

bool TextSetter::fits(float size, const glm::vec2& space) const {
  const glm::vec2 room = space / size;
  const Lines lines = breakAt(room.x);
  if (lines.BreaksWords || heightOf(lines.All.size()) > room.y + Tolerance) return false;
  // Still needed after breaking: without Wraps, or with a piece wider than the space, a line can
  // be too wide.
  return std::ranges::all_of(lines.All, [&](const Line& line) { return widthOf(line) <= room.x + Tolerance; });
}

// Tries sizes downwards in steps of 1 and takes the first that needs fewer lines. If none does,
// the text keeps its full size.
float TextSetter::sizeThatSavesALine(float width) const {
  if (!style.Wraps || style.SmallestSize <= 0 || std::isinf(width)) return style.Size;
  const size_t lines = breakAt(width / style.Size).All.size();
  for (float size = style.Size; lines > 1 && size >= style.SmallestSize; --size) {
    if (breakAt(width / size).All.size() < lines) return size;
  }
  return style.Size;
}

// Halves the range of whole sizes. From 10 to 20 it tries 15, then 18 if that fits, then 16 if 18
// doesn't. The smallest size is returned untested if nothing larger fits; it is at least 1, since
// spaces are divided by it.
float TextSetter::FittingSize(const glm::vec2& space) const {
  if (style.LargestSize <= 0) return sizeThatSavesALine(space.x);
  const int smallest = std::max(1, static_cast<int>(std::ceil(style.SmallestSize)));
  int fitting = smallest;
  int tooLarge = std::max(smallest, static_cast<int>(style.LargestSize)) + 1;
  while (tooLarge - fitting > 1) {
    const int middle = (fitting + tooLarge) / 2;
    (fits(static_cast<float>(middle), space) ? fitting : tooLarge) = middle;
  }
  return static_cast<float>(fitting);
}

void TextSetter::shorten(Line& line, float width) {
  if (style.Overflow == TextOverflow::Ellipsis) {
    if (ellipsis.empty()) {
      const FontChoice choice = fonts.Choose(style.Font, style.Bold, style.Italic, U'…');
      // shapeRun appends to pieces, which lines refer to by index, so the text's own are set aside
      // meanwhile.
      std::vector<Piece> kept = std::exchange(pieces, {});
      shapeRun(0, Ellipsis.size(), choice, text.Spans.front(), Ellipsis);
      ellipsis = std::exchange(pieces, std::move(kept));
    }
    line.HasEllipsis = true;
  }
  while (line.End > line.First && (widthOf(line) > width + Tolerance || pieces[line.End - 1].IsSpace)) --line.End;
}

// Keeps at least one line, even if it is higher than the room.
void TextSetter::cutOff(std::vector<Line>& lines, const glm::vec2& room) {
  if (style.Overflow == TextOverflow::Show) return;
  size_t seen = lines.size();
  while (seen > 1 && heightOf(seen) > room.y + Tolerance) --seen;
  const bool isCut = seen < lines.size();
  lines.resize(seen);
  if (isCut && style.Overflow == TextOverflow::Ellipsis) shorten(lines.back(), room.x);
  for (Line& line : lines) {
    if (widthOf(line) > room.x + Tolerance) shorten(line, room.x);
  }
}

// Expects the line to be the last in layout.lines already, as its stops refer to it by index.
void TextSetter::place(TextLayout& layout, const Line& line, glm::vec2 pen) const {
  const float size = layout.fontSize;
  const size_t lineIndex = layout.lines.size() - 1;
  const auto draw = [&](const Piece& piece) {
    for (size_t i = piece.FirstShape; i < piece.EndShape; ++i) {
      const Shape& shape = shapes[i];
      layout.glyphs.push_back(
          {shape.Face, shape.Index, pen + shape.Offset * size, shape.Color, shape.Bold, shape.Italic});
    }
    pen.x += piece.Width * size;
  };
  for (size_t i = line.First; i < line.End; ++i) {
    const Piece& piece = pieces[i];
    layout.stops.push_back({piece.Begin, lineIndex, pen.x});
    if (piece.Box >= 0) {
      const glm::vec2 extent = boxes[piece.Box] * size;
      TextBox box = text.Boxes[piece.Box];
      // At size 20, a box of height 1 is centred 7.2 above the base line and reaches from -2.8 to
      // 17.2.
      box.Area = {{pen.x, pen.y + MiddleOfLetters * size - extent.y / 2}, extent};
      layout.boxes.push_back(std::move(box));
    }
    draw(piece);
  }
  layout.stops.push_back({layout.lines.back().End, lineIndex, pen.x});
  if (line.HasEllipsis) draw(ellipsis.front());
}

TextLayout TextSetter::Set(const Rect& area, float size) {
  TextLayout layout;
  layout.style = style;
  layout.text = text.Text;
  layout.fontSize = size;
  const glm::vec2 room = area.Size / size;
  std::vector<Line> lines = breakEvenly(room.x);
  // Measured before cutOff, so that the layout's size also counts the lines that are cut.
  const float fullHeight = heightOf(lines.size());
  cutOff(lines, room);

  float longest = 0;
  for (const Line& line : lines) longest = std::max(longest, widthOf(line));
  layout.size = glm::vec2(longest, fullHeight) * size;

  const int column = static_cast<int>(style.Alignment) % 3;
  const int row = static_cast<int>(style.Alignment) / 3;
  const float height = heightOf(lines.size()) * size;
  // Row 0 is the top: with an area 100 high and a text of 40, the rows leave 60, 30 and 0 below.
  // An infinite area would give no finite place, so the text then starts at the corner.
  const float spaceBelow = std::isinf(area.Size.y) ? 0 : (area.Size.y - height) * static_cast<float>(2 - row) / 2;
  const float width = std::isinf(area.Size.x) ? layout.size.x : area.Size.x;
  float top = area.Min.y + spaceBelow + height;
  layout.lines.reserve(lines.size());
  layout.glyphs.reserve(shapes.size());
  layout.stops.reserve(pieces.size() + lines.size());
  for (const Line& line : lines) {
    const float lineWidth = widthOf(line) * size;
    const float left = area.Min.x + (width - lineWidth) * static_cast<float>(column) / 2;
    const float baseline = top - ascent * size;
    // An empty last line begins behind the last piece, so it takes the end of the text.
    const size_t begin = line.First < pieces.size() ? pieces[line.First].Begin : text.Text.size();
    const size_t end = line.End > line.First ? pieces[line.End - 1].End : begin;
    layout.lines.push_back({begin, end, {{left, baseline - descent * size}, {lineWidth, (ascent + descent) * size}}});
    place(layout, line, {left, baseline});
    top -= (ascent + descent) * style.LineSpacing * size;
  }
  return layout;
}

}  // namespace engine
