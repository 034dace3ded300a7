#include "game/shell/newgame/MapBand.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/graphics/Pictures.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/NewGameData.h"
#include "game/shell/newgame/ActiveModulesView.h"
#include "game/shell/newgame/GameSetup.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float LeastHeight = 90;
constexpr float SheetAlpha = 0.07f;
constexpr float Margin = 12;
constexpr float TextGap = 24;
constexpr float ShipHeight = 190;
/// Where the text has less room, it gets that of the ship.
constexpr float TextWidth = 380;

class ChosenMap : public engine::Component {
protected:
  void OnEnabled() override {
    const auto& data = NewGameData::Instance();
    GetNode().Find<MapBand>()->Show(data.MapName, data.RulesDataContainer.value_or(RulesDataContainer{}));
  }
};

/// At the left or the right end. Its size follows.
engine::PictureView& addPicture(engine::Node& band, std::string name, std::string_view picture, float side) {
  auto& image = look::AddPicture(band, std::move(name), picture);
  image.SetTakesHits(false);
  image.SetAlpha(0);
  image.GetRectangle().SetAnchors({side, 0.5f}, {side, 0.5f});
  image.GetRectangle().SetPivot({side, 0.5f});
  image.GetRectangle().SetAnchoredPosition({side > 0 ? -TextGap : Margin, 0});
  return image;
}

/// As large as it can be there. Answers its width.
float fit(engine::PictureView& image, const glm::vec2& room) {
  const auto* picture = image.GetPicture();
  if (!picture || picture->Size.x <= 0) return 0;
  const glm::vec2 scales = room / glm::vec2(picture->Size);
  const glm::vec2 size = glm::vec2(picture->Size) * std::min(scales.x, scales.y);
  image.GetRectangle().SetSizeDelta(size);
  return size.x;
}

}  // namespace

void MapBand::Show(MapName map, const RulesDataContainer& rules) {
  isShown = map != MapName::Invalid;
  if (!isShown) return;
  Image->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(map));
  Description->SetText(fmt::format("<b>{}</b>\n{}\n{}", LocalizationHelper::GetLocalizedMapName(map),
                                   GameSetup::RecommendedPlayers(map), ActiveModulesView::Name(rules)));
  OnRectangleChanged();
}

bool MapBand::hasRoom() const {
  return GetRectangle().Size().y >= LeastHeight;
}

/// Not while the layout runs, which this changes.
void MapBand::OnUpdate() {
  for (const auto& substitute : Substitutes) substitute->SetActive(!hasRoom());
}

void MapBand::OnRectangleChanged() {
  if (!isShown) return;
  const glm::vec2 room = glm::max(GetRectangle().Size() - glm::vec2(2 * Margin), glm::vec2(0));
  const float left = Margin + fit(*Image, room) + TextGap;
  const float right = fit(*Ship, {room.x, std::min(room.y, ShipHeight)}) + 2 * TextGap;
  const bool hasShip = GetRectangle().Width() - left - right >= TextWidth;
  Sheet->SetAlpha(hasRoom() ? SheetAlpha : 0);
  Image->SetAlpha(hasRoom() ? 1 : 0);
  Ship->SetAlpha(hasRoom() && hasShip ? 1 : 0);
  Description->GetRectangle().Stretch({left, Margin, hasShip ? right : Margin, Margin});
  Description->SetAlpha(hasRoom() ? 1 : 0);
}

MapBand& AddWholeMap(engine::Node& column) {
  engine::Node& node = look::AddLayer(column, "MapBand");
  look::SetSize(node, -1, 0);
  look::Stretch(node, engine::Vertical);
  auto& band = node.Add<MapBand>();
  band.Sheet = look::AddSurface(node, "Sheet", ColorExtender::ModifyAlpha(look::Ink, 0));
  band.Sheet->SetTakesHits(false);
  band.Image = addPicture(node, "Image", "White", 0);
  band.Ship = addPicture(node, "Ship", "title_ship", 1);
  auto& text = look::AddText(node, "Description");
  look::FitText(text);
  band.Description = text;
  return band;
}

MapBand& AddChosenGame(engine::Node& column) {
  auto& band = AddWholeMap(column);
  band.GetNode().Add<ChosenMap>();
  return band;
}

}  // namespace game
