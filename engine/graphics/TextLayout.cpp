/*
 * Delegates the layout to a temporary TextSetter, then maps between bytes and points by the caret
 * stops it left, which lie in text order.
 */
#include "engine/graphics/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/TextSetter.h"

namespace engine {

TextLayout::TextLayout(Fonts& fonts, std::string_view text, const TextStyle& style, const Rect& area,
                       const TextBoxSizes& boxSizes)
    : TextLayout(TextSetter(fonts, text, style, boxSizes).Set(area)) {}

Rect TextLayout::CaretAt(size_t byte) const {
  if (stops.empty()) return {};
  // Where a line wraps, its end and the next line's begin share a byte; the last such stop wins,
  // so the caret stands on the new line.
  auto after = std::ranges::upper_bound(stops, byte, {}, &Stop::Byte);
  const Stop& stop = after == stops.begin() ? *after : *std::prev(after);
  const Rect& line = lines[stop.Line].Area;
  return {{stop.X, line.Min.y}, {0, line.Size.y}};
}

size_t TextLayout::ByteAt(const glm::vec2& point) const {
  const Stop* nearest = nullptr;
  const auto distance = [&](const Stop& stop) {
    // Pairs compare the vertical distance first, so the nearest line wins however far its letters
    // are.
    return std::pair(std::abs(lines[stop.Line].Area.Center().y - point.y), std::abs(stop.X - point.x));
  };
  for (const Stop& stop : stops) {
    if (!nearest || distance(stop) < distance(*nearest)) nearest = &stop;
  }
  return nearest ? nearest->Byte : 0;
}

}  // namespace engine
