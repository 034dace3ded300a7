#pragma once

#include <memory>

#include "engine/graphics/WorldShape.h"

namespace engine {

class Mesh;

/// A lit body in the world, with an outline if its materials ask for one.
class WorldSolid : public WorldShape {
public:
  /// Many objects can share a mesh.
  void SetMesh(std::shared_ptr<const Mesh> value);

protected:
  void Draw(DrawList& list, const glm::mat4& place) override;

private:
  std::shared_ptr<const Mesh> mesh;
};

}  // namespace engine
