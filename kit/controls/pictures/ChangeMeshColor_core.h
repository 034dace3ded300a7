#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class WorldShape;
}

namespace game {

/// Gives several shapes of the world one colour, such as that of their player.
class ChangeMeshColor_core : public engine::Component {
public:
  std::vector<engine::Ref<engine::WorldShape>> Renderers;

  const glm::vec4& GetColor() const { return color; }
  void SetMeshColor(const glm::vec4& value);

protected:
  void OnCreated() override { SetMeshColor(color); }

private:
  glm::vec4 color{1};
};

}  // namespace game
