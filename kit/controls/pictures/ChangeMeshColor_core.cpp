/*
 * Keeps one colour and passes it on to each shape in the list, skipping null references.
 */
#include "kit/controls/pictures/ChangeMeshColor_core.h"

#include "engine/graphics/WorldShape.h"

namespace game {

void ChangeMeshColor_core::SetMeshColor(const glm::vec4& value) {
  color = value;
  for (const auto& shape : Renderers) {
    if (shape) shape->SetColor(engine::Material::Color, color);
  }
}

}  // namespace game
