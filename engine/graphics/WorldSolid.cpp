#include "engine/graphics/WorldSolid.h"

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"

namespace engine {

void WorldSolid::SetMesh(std::shared_ptr<const Mesh> value) {
  mesh = std::move(value);
  markChanged();
}

void WorldSolid::SetPicture(std::string_view name) {
  picture = name.empty() ? nullptr : &GetScene().Service<Pictures>().Find(name);
  markChanged();
}

void WorldSolid::OnCopied(const Component& original) {
  const auto& other = static_cast<const WorldSolid&>(original);
  WorldShape::OnCopied(original);
  mesh = other.mesh;
  picture = other.picture;
}

void WorldSolid::Draw(DrawList& list, const glm::mat4& place) {
  if (!mesh) return;
  const glm::vec4 black(0, 0, 0, 1);
  list.AddSolid(*mesh, place, Color(Material::Color), picture, Number(Material::OutlineWidth, 0),
                Color(Material::OutlineColor, black));
}

}  // namespace engine
