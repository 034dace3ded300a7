#pragma once

#include <memory>
#include <string_view>

#include "engine/graphics/WorldShape.h"

namespace engine {

class Mesh;
struct Picture;

/// A lit body in the world, with an outline if its materials ask for one.
class WorldSolid : public WorldShape {
public:
  /// Many objects can share a mesh.
  void SetMesh(std::shared_ptr<const Mesh> value);
  /// What is printed on it: a flat body becomes a figure of paper. None with an empty name.
  void SetPicture(std::string_view name);

protected:
  void OnCopied(const Component& original) override;
  void Draw(DrawList& list, const glm::mat4& place) override;

private:
  std::shared_ptr<const Mesh> mesh;
  const Picture* picture = nullptr;
};

}  // namespace engine
