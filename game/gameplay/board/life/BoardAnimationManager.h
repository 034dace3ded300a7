#pragma once

#include <glm/vec2.hpp>
#include <random>
#include <vector>

#include "engine/scene/Routine.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

struct BoardFile;

/// Decorative animations of the map: from time to time, gulls cross it or smoke rises from a town. In between nothing
/// moves, so that no frames have to be drawn.
class BoardAnimationManager : public engine::Component {
public:
  engine::Ref<CameraControllerBase_core> Camera;

  void Setup(const BoardFile& file);

private:
  engine::Routine live();
  void sendGulls();
  void raiseSmoke();
  float between(float least, float most);

  std::vector<glm::vec2> towns;
  engine::RoutineHandle living;
  std::minstd_rand random{std::random_device{}()};
};

}  // namespace game
