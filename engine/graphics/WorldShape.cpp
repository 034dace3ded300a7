#include "engine/graphics/WorldShape.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/DrawList.h"
#include "engine/graphics/Stage.h"
#include "engine/scene/Scene.h"

namespace engine {

void WorldShape::SetSortOrder(int value) {
  sortOrder = value;
  markChanged();
}

void WorldShape::SetNumber(std::string_view name, float value) {
  SetColor(name, glm::vec4(value));
}

void WorldShape::SetColor(std::string_view name, const glm::vec4& value) {
  endMotion(name);
  if (name == Material::Color && Color(name).a != value.a) endMotion("alpha");
  material.SetColor(name, value);
  markChanged();
}

float WorldShape::Number(std::string_view name, float otherwise) const {
  return Color(name, glm::vec4(otherwise)).x;
}

glm::vec4 WorldShape::Color(std::string_view name, const glm::vec4& otherwise) const {
  return material.Find(name).value_or(otherwise);
}

void WorldShape::OnCreated() {
  Listen(GetScene().Service<Stage>().Collecting, &WorldShape::drawLayer);
}

void WorldShape::OnCopied(const Component& original) {
  const auto& other = static_cast<const WorldShape&>(original);
  sortOrder = other.sortOrder;
  material = other.material;
  markChanged();
}

void WorldShape::markChanged() {
  if (IsEnabled()) GetScene().MarkChanged();
}

void WorldShape::drawLayer(DrawList& list) {
  const Camera* camera = Camera::Main(GetScene());
  if (!camera || !IsEnabled()) return;
  const glm::mat4 toClip = camera->ToClip();
  const float distance = (toClip * glm::vec4(GetTransform().Position(), 1)).z;
  list.BeginLayer(DrawList::Space::World, sortOrder, toClip, distance);
  Draw(list, GetTransform().ToWorld());
}

}  // namespace engine
