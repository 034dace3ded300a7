#pragma once

#include <vector>

#include "engine/interface/Graphic.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

class GameModel;
struct LineTag;

/// A road or a way across the sea, dashed, with the colonists who stand on it.
class LineView : public engine::Graphic {
public:
  Entity Line;
  engine::Ref<engine::Node> Colonists;

  void Setup(const LineTag& line);
  /// Half way along it, seen from its node.
  const glm::vec2& Middle() const { return points[points.size() / 2]; }
  void Show(const GameModel& model);
  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;
  bool IsHitAt(const glm::vec2& local) const override;

private:
  /// In units of the canvas, at equal distances.
  std::vector<glm::vec2> points;
  ColonistType kind{};
};

}  // namespace game
