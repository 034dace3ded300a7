#include "engine/interface/ClipView.h"

#include "engine/graphics/Clips.h"
#include "engine/graphics/Pictures.h"

namespace engine {

void ClipView::SetClips(std::shared_ptr<const std::vector<Clip>> clips) {
  player = std::make_unique<ClipPlayer>(std::move(clips));
  markChanged();
}

void ClipView::SetFigure(std::string_view name) {
  SetClips(GetScene().Service<Clips>().Find(name));
}

void ClipView::OnUpdate() {
  if (!player || !player->IsMoving()) return;
  player->Advance(static_cast<float>(GetScene().GetClock().Delta()));
  markChanged();
}

void ClipView::Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  if (player) player->Draw(list, GetScene().Service<Pictures>(), place, Color() * tint);
}

}  // namespace engine
