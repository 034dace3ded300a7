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

/// What happens to lines that do not fit below each other, or beside each other where a text does not wrap.
enum class TextOverflow {
  Show,
  /// Lines that do not fit whole are left out.
  Cut,
  /// The same, and the last line that is seen ends in "…".
  Ellipsis,
};

/// How a text is set. Sizes and distances are in the units of the element that shows it.
struct TextStyle {
  /// "Heading" or "Reading".
  std::string Font = "Reading";
  float Size = 24;
  /// Best fit, where the largest size is above 0: the largest size between these at which everything fits.
  float SmallestSize = 0;
  float LargestSize = 0;

  TextAlignment Alignment = TextAlignment::UpperLeft;
  bool Wraps = true;
  /// A few lines become about equally long, so that no word stands alone on the last one. Centred ones always do.
  bool HasEvenLines = false;
  TextOverflow Overflow = TextOverflow::Show;
  /// Times the height that the font asks for.
  float LineSpacing = 1;

  bool Bold = false;
  bool Italic = false;
  /// Whether <b>, <i>, <color=#rrggbb>, <icon=name> and <prefab=name> mean something. Texts that players type or send
  /// are shown as they are.
  bool ReadsTags = true;

  glm::vec4 Color{1};
  float OutlineWidth = 0;
  glm::vec4 OutlineColor{0, 0, 0, 1};
  /// To where the shadow falls; none at 0.
  glm::vec2 ShadowOffset{0};
  glm::vec4 ShadowColor{0, 0, 0, 0.5f};

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

}  // namespace engine
