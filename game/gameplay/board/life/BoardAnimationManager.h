#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <random>
#include <vector>

#include "engine/scene/Routine.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"

namespace game {

struct BoardFile;

/// Decorative animations of the map: gulls cross it, and smoke rises from towns. When an animation ends, the next one
/// begins at once.
class BoardAnimationManager : public engine::Component {
public:
  engine::Ref<CameraControllerBase_core> Camera;

  void Setup(const BoardFile& file);

private:
  /// Plays one animation after the other.
  engine::Routine live();
  bool isOff() const;
  // These functions start an animation, and return its duration in seconds.
  double sendGulls();
  double raiseSmoke();
  float between(float least, float most);

  std::vector<glm::vec2> towns;
  std::array<engine::RoutineHandle, 2> living;
  std::minstd_rand random{std::random_device{}()};
};

}  // namespace game
