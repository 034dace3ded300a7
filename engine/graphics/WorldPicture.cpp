#include "engine/graphics/WorldPicture.h"

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"

namespace engine {

void WorldPicture::SetPicture(std::string_view name) {
  picture = name.empty() ? nullptr : &GetScene().Service<Pictures>().Find(name);
  markChanged();
}

void WorldPicture::SetPivot(const glm::vec2& value) {
  pivot = value;
  markChanged();
}

void WorldPicture::OnCopied(const Component& original) {
  const auto& other = static_cast<const WorldPicture&>(original);
  WorldShape::OnCopied(original);
  picture = other.picture;
  pivot = other.pivot;
}

glm::vec2 WorldPicture::Size() const {
  return picture ? picture->Size * glm::vec2(Number(Material::ScaleX, 1), 1) / UnitsPerWorldUnit : glm::vec2(0);
}

void WorldPicture::Draw(DrawList& list, const glm::mat4& place) {
  if (!picture) return;
  Rect part = picture->Place;
  part.Min.x += part.Size.x * Number(Material::OffsetX, 0);
  part.Size.x *= Number(Material::ScaleX, 1);
  list.AddPart(picture->Surface, part, place, {-pivot * Size(), Size()}, Color(Material::Color));
}

}  // namespace engine
