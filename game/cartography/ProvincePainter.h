#pragma once

#include "game/cartography/BoardPainter.h"
#include "game/cartography/Survey.h"

namespace game {

/// Paints the land of a province in white, as an overlay for the map that can be tinted in any colour and opacity.
class ProvincePainter : public BoardPainter {
public:
  enum class Part {
    /// The whole land in one strength.
    Area,
    /// A glow along borders and coasts that fades inwards.
    Glow,
  };

  /// Creates a painter for one province, whose index in the board's file is `province`. The survey must live as long as
  /// the painter.
  ProvincePainter(const Survey& survey, size_t province, Part part);

  engine::Image PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const override;

private:
  const Survey& survey;
  size_t province;
  Part part;
};

}  // namespace game
