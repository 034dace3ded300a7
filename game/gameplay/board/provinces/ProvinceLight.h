#pragma once

#include <future>
#include <memory>

#include "engine/graphics/Image.h"
#include "engine/graphics/Texture.h"
#include "engine/interface/Graphic.h"
#include "game/cartography/ProvincePainter.h"
#include "game/gameplay/board/map/PaintedBoard.h"

namespace game {

/// A highlight on the land of a province. Its texture is painted when it is shown for the first time.
class ProvinceLight : public engine::Graphic {
public:
  engine::Ref<PaintedBoard> Map;
  /// The index of the province in the board's file.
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
