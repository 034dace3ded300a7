#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/TextLayout.h"

namespace engine {

/// A stretch of text of one look.
struct TextSpan {
  size_t Begin;
  bool Bold;
  bool Italic;
  glm::vec4 Color;
};

/// A text without its tags, and what these said.
struct TaggedText {
  static constexpr char32_t BoxLetter = 0xFFFC;

  std::string Text;
  /// In order; the first one begins at 0.
  std::vector<TextSpan> Spans;
  /// One for each BoxLetter, in order. Their areas are still empty.
  std::vector<TextBox> Boxes;
};

/// What is no tag stays in the text. Broken bytes become U+FFFD.
TaggedText ReadTags(std::string_view text, const TextStyle& style);

}  // namespace engine
