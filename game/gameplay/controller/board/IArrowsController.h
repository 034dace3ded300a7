#pragma once

#include <glm/vec3.hpp>
#include <vector>

namespace game {

/// Arrows at the edge of the screen that point to places outside of it.
class IArrowsController {
public:
  virtual ~IArrowsController() = default;

  virtual void Setup(const std::vector<glm::vec3>& /*positions*/) {}
  virtual void InactiveAllArrows() {}
};

}  // namespace game
