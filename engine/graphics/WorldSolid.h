#pragma once

#include <memory>
#include <string_view>

#include "engine/graphics/WorldShape.h"

namespace engine {

class Mesh;
struct Picture;

/// A lit 3D mesh in the world, with an outline if its material has a width for one.
class WorldSolid : public WorldShape {
public:
  /// Sets the shape. Many objects can share a mesh.
  void SetMesh(std::shared_ptr<const Mesh> value);
  /// Prints a picture on the mesh. An empty name removes the picture.
  void SetPicture(std::string_view name);

protected:
  void OnCopied(const Component& original) override;
  void Draw(DrawList& list, const glm::mat4& place) override;

private:
  std::shared_ptr<const Mesh> mesh;
  const Picture* picture = nullptr;
};

}  // namespace engine
