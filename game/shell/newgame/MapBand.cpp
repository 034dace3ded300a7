#include "game/shell/newgame/MapBand.h"

#include <algorithm>

#include "engine/graphics/Pictures.h"
#include "engine/interface/RectangleMask.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/NewGameData.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float LeastHeight = 90;

class ChosenMap : public engine::Component {
protected:
  void OnEnabled() override { GetNode().Find<MapBand>()->Show(NewGameData::Instance().MapName); }
};

}  // namespace

void MapBand::Show(MapName map) {
  isShown = map != MapName::Invalid;
  if (!isShown) return;
  Image->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(map));
  OnRectangleChanged();
}

void MapBand::OnRectangleChanged() {
  const auto* picture = Image->GetPicture();
  if (!isShown || !picture || picture->Size.x <= 0) return;
  const glm::vec2 room = GetRectangle().Size();
  const float scale = std::max(room.x / picture->Size.x, room.y / picture->Size.y);
  Image->GetRectangle().SetSizeDelta(picture->Size * scale);
  Image->SetAlpha(room.y >= LeastHeight ? 1 : 0);
}

MapBand& AddMapBand(engine::Node& column) {
  engine::Node& node = look::AddLayer(column, "MapBand");
  look::SetSize(node, -1, 0);
  look::Stretch(node, engine::Vertical);
  node.Add<engine::RectangleMask>();
  auto& band = node.Add<MapBand>();
  auto& image = look::AddPicture(node, "Image", "White");
  image.SetTakesHits(false);
  image.SetAlpha(0);
  band.Image = image;
  return band;
}

void AddChosenMap(engine::Node& column) {
  AddMapBand(column).GetNode().Add<ChosenMap>();
}

}  // namespace game
