#include "engine/graphics/WorldSolid.h"

#include "engine/graphics/DrawList.h"
#include "engine/scene/Scene.h"

namespace engine {

void WorldSolid::SetMesh(std::shared_ptr<const Mesh> value) {
  mesh = std::move(value);
  GetScene().MarkChanged();
}

void WorldSolid::Draw(DrawList& list, const glm::mat4& place) {
  if (!mesh) return;
  const glm::vec4 black(0, 0, 0, 1);
  list.AddSolid(*mesh, place, paint(), Number(Material::OutlineWidth, 0), Color(Material::OutlineColor, black));
}

}  // namespace engine
