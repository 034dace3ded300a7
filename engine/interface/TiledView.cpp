/*
 * Draws a tiled picture over the whole element and marks itself changed when newly painted tiles
 * have arrived.
 */
#include "engine/interface/TiledView.h"

#include "engine/graphics/Stage.h"

namespace engine {

void TiledView::SetSource(std::shared_ptr<const TileSource> source) {
  picture = source ? std::make_unique<TiledPicture>(std::move(source)) : nullptr;
  markChanged();
}

void TiledView::Finish() {
  if (!picture) return;
  // Collects once before the first wait, and again after each wait that returns true.
  do {
    markChanged();
    GetScene().Service<Stage>().Collect();
  } while (picture->WaitForPainted());
}

void TiledView::Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  if (picture) picture->Draw(list, place, GetRectangle().LocalRect(), Color() * tint);
}

void TiledView::OnUpdate() {
  if (picture && picture->TakePainted()) markChanged();
}

}  // namespace engine
