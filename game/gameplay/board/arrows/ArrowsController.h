#pragma once

#include "engine/interface/Label.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/gameplay/controller/board/IArrowsController.h"

namespace game {

/// Arrows at the edge of the part of the screen that no panel covers. They point to places outside of the screen.
/// Places in the same direction share one arrow, which shows their number. The rectangle is the area of the hand,
/// because there the arrows stand right above the cards.
class ArrowsController : public engine::Element, public IArrowsController {
public:
  engine::Ref<CameraControllerBase_core> Camera;

  void Setup(const std::vector<glm::vec3>& positions) override;
  void InactiveAllArrows() override { Setup({}); }

protected:
  void OnCreated() override;

private:
  struct Arrow {
    engine::Ref<engine::Node> Node;
    engine::Ref<engine::Node> Head;
    engine::Ref<engine::Node> Badge;
    engine::Ref<engine::Label> Count;
  };

  void refresh();
  Arrow addArrow();

  std::vector<glm::vec3> targets;
  /// All arrows that were created so far. Arrows that aren't needed now are hidden, and used again later.
  std::vector<Arrow> arrows;
};

}  // namespace game
