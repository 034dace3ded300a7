#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "game/cartography/BoardPainter.h"
#include "game/cartography/CompassRose.h"
#include "game/cartography/Mountains.h"
#include "game/cartography/Sheet.h"
#include "game/cartography/Survey.h"
#include "game/cartography/Woods.h"

namespace game {

/// Paints a board as an old map that lies on a table.
class MapPainter : public BoardPainter {
public:
  enum class Look {
    /// An old map with mountains, woods and waves.
    Antique,
    /// Provinces in clear colours and little else.
    Strategic,
  };

  /// Creates a painter for the board of the survey, which must live as long as the painter.
  MapPainter(const Survey& survey, Look look);

  engine::Image PaintPart(const glm::vec2& from, float pixelsPerUnit, const glm::ivec2& size) const override;

private:
  /// For one pixel: how strongly a border and foreign land are painted over the finished land.
  struct Overprint {
    float Border = 0;
    float Foreign = 0;
  };
  struct Scenery {
    Mountains Heights;
    Woods Trees;
    CompassRose Rose;
  };

  std::vector<Overprint> paintGround(Canvas& canvas) const;
  glm::vec3 landAt(const glm::vec2& point, const Territories::Place& place) const;

  const Survey& survey;
  Sheet sheet;
  std::optional<Scenery> scenery;
};

}  // namespace game
