#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

namespace engine {

enum class TextAlignment {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight,
};

/// What happens to text that doesn't fit into its area.
enum class TextOverflow {
  Show,
  /// Lines that don't fit wholly are left out.
  Cut,
  /// Lines that don't fit are left out, and the last visible line ends with "…".
  Ellipsis,
};

/// The style of a text. Sizes and distances are in units of the element that shows it.
struct TextStyle {
  /// The font family: "Heading" or "Reading".
  std::string Font = "Reading";
  float Size = 24;
  /// Best fit, if LargestSize is above 0: the largest font size between these two at which the text fits.
  float SmallestSize = 0;
  float LargestSize = 0;

  TextAlignment Alignment = TextAlignment::UpperLeft;
  bool Wraps = true;
  /// Whether the lines of a short text become about equally long, so that no single word is left on the last one.
  /// Centred texts always do this.
  bool HasEvenLines = false;
  TextOverflow Overflow = TextOverflow::Show;
  /// A factor for the font's own line height.
  float LineSpacing = 1;

  bool Bold = false;
  bool Italic = false;
  /// Whether the tags <b>, <i>, <color=#rrggbb>, <icon=name> and <prefab=name> are interpreted. Switch it off for texts
  /// that players type or send.
  bool ReadsTags = true;

  glm::vec4 Color{1};
  float OutlineWidth = 0;
  glm::vec4 OutlineColor{0, 0, 0, 1};
  /// Offset of the shadow; 0 for none.
  glm::vec2 ShadowOffset{0};
  glm::vec4 ShadowColor{0, 0, 0, 0.5f};

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

}  // namespace engine
