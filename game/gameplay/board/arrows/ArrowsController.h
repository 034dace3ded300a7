#pragma once

#include "engine/interface/Label.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/gameplay/controller/board/IArrowsController.h"

namespace game {

/// Points from the edge of the clear view to places that lie beyond it. One arrow stands for several places
/// in the same direction, and counts them.
class ArrowsController : public engine::Component, public IArrowsController {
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
  /// As many as were ever needed at once.
  std::vector<Arrow> arrows;
};

}  // namespace game
