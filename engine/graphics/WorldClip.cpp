#include "engine/graphics/WorldClip.h"

#include <glm/ext/matrix_transform.hpp>

#include "engine/graphics/Clips.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/WorldPicture.h"
#include "engine/scene/Scene.h"

namespace engine {

void WorldClip::SetClips(std::shared_ptr<const std::vector<Clip>> clips) {
  player = std::make_unique<ClipPlayer>(std::move(clips));
  markChanged();
}

void WorldClip::SetFigure(std::string_view name) {
  SetClips(GetScene().Service<Clips>().Find(name));
}

void WorldClip::OnUpdate() {
  if (!player || !player->IsMoving()) return;
  player->Advance(static_cast<float>(GetScene().GetClock().Delta()));
  markChanged();
}

void WorldClip::Draw(DrawList& list, const glm::mat4& place) {
  if (!player) return;
  const glm::mat4 small = glm::scale(place, glm::vec3(1 / WorldPicture::UnitsPerWorldUnit));
  player->Draw(list, GetScene().Service<Pictures>(), small, Color(Material::Color));
}

}  // namespace engine
