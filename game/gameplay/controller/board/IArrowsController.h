#pragma once

#include <glm/vec3.hpp>
#include <vector>

namespace game {

/// Arrows at the edge of the screen, which point to places outside of the screen.
class IArrowsController {
public:
  struct StandIn;
  virtual ~IArrowsController() = default;

  virtual void Setup(const std::vector<glm::vec3>& positions) = 0;
  virtual void InactiveAllArrows() = 0;
};

struct IArrowsController::StandIn : IArrowsController {
  void Setup(const std::vector<glm::vec3>&) override {}
  void InactiveAllArrows() override {}
};

}  // namespace game
