#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/TextLayout.h"

namespace engine {

/// A stretch of text with one look. It ends where the next one begins.
struct TextSpan {
  size_t Begin;
  bool Bold;
  bool Italic;
  glm::vec4 Color;
};

/// A text without its tags, and the looks and boxes that the tags describe.
struct TaggedText {
  static constexpr char32_t BoxLetter = 0xFFFC;

  std::string Text;
  /// The spans in their order. The first one begins at the beginning of the text.
  std::vector<TextSpan> Spans;
  /// The boxes, one for each BoxLetter of the text, in order. Their areas are still empty.
  std::vector<TextBox> Boxes;
};

/// Interprets the tags of a text. Unknown tags stay in the text; each invalid byte becomes a U+FFFD.
TaggedText ReadTags(std::string_view text, const TextStyle& style);

}  // namespace engine
