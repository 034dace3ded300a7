#pragma once

#include "game/cartography/BoardPainter.h"
#include "game/cartography/Survey.h"

namespace game {

/// Paints the land of a province in white, to be laid over the map in any colour and strength.
class ProvincePainter : public BoardPainter {
public:
  enum class Part {
    /// Its whole land, evenly.
    Area,
    /// A light that falls inwards from its borders and coasts.
    Glow,
  };

  /// The survey outlives it. Provinces are counted as in the file of the board.
  ProvincePainter(const Survey& survey, size_t province, Part part);

  engine::Image PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const override;

private:
  const Survey& survey;
  size_t province;
  Part part;
};

}  // namespace game
