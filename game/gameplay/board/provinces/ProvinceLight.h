#pragma once

#include <future>
#include <memory>

#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "engine/interface/Graphic.h"
#include "game/cartography/ProvincePainter.h"
#include "game/gameplay/board/map/PaintedBoard.h"

namespace game {

/// Light that falls on the land of a province. It is painted when it is seen for the first time.
class ProvinceLight : public engine::Graphic {
public:
  engine::Ref<PaintedBoard> Map;
  /// As counted in the file of the board.
  size_t Province = 0;
  ProvincePainter::Part Part = ProvincePainter::Part::Area;

  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnUpdate() override;

private:
  std::future<engine::Image> painting;
  std::unique_ptr<engine::Texture> texture;
};

}  // namespace game
